# Reads what the test programs printed and tells the outcome: each failed test with its output, then the counts. A
# program that ends in the middle of a test, or by a crash, a leak or the time limit (a status above 1), counts as one
# more failure.

/\[ RUN      \] /                      { output = ""; running = 1 }
                                       { output = output $0 "\n" }
/\[       OK \] .*\([0-9]+ ms\)$/      { passed++; forget() }
/\[  SKIPPED \] .*\([0-9]+ ms\)$/      { skipped++; forget() }
/\[  FAILED  \] .*\([0-9]+ ms\)$/      { fail() }
/^[^ ]+-tests ended with status [0-9]/ { if (running || $NF > !!failedHere) fail(); failedHere = 0; forget() }

function forget() {
    output = ""
    running = 0
}

function fail() {
    printf "%s\n", output
    forget()
    failed++
    failedHere = 1
}

END {
    printf "%d passed, %d failed%s\n", passed, failed, skipped ? ", " skipped " skipped" : ""
    exit failed > 0 || !(passed + skipped)
}
