# Reads what the test programs printed and tells the outcome: each failed test with its output, then the counts. A
# program that ends by a crash, a leak or the time limit (a status above 1) counts as one more failure.

/\[ RUN      \] /                      { output = "" }
                                       { output = output $0 "\n" }
/\[       OK \] .*\([0-9]+ ms\)$/      { passed++; output = "" }
/\[  SKIPPED \] .*\([0-9]+ ms\)$/      { skipped++; output = "" }
/\[  FAILED  \] .*\([0-9]+ ms\)$/      { fail() }
/^[^ ]+-tests ended with status [0-9]/ { if ($NF > !!failedHere) fail(); failedHere = 0; output = "" }

function fail() {
    printf "%s\n", output
    output = ""
    failed++
    failedHere = 1
}

END {
    if (passed + failed + skipped == 0) {
        print "No test has \"" wanted "\" in its name."
        exit 1
    }
    printf "%d passed, %d failed%s\n", passed, failed, skipped ? ", " skipped " skipped" : ""
    exit failed > 0
}
