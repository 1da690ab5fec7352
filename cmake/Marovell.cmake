# Settings and helpers that every folder's CMakeLists.txt uses.

if(NOT CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    message(FATAL_ERROR "Marovell is built with clang, as by `cmake --preset release`.")
endif()

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

option(MAROVELL_SANITIZE "Build with AddressSanitizer and UndefinedBehaviorSanitizer" OFF)

add_compile_options(-Wall -Wextra -Wpedantic -Wnon-virtual-dtor -Woverloaded-virtual -Werror
    -Wno-potentially-evaluated-expression -Wno-unused-lambda-capture -Wno-missing-designated-field-initializers
    -Wno-deprecated-declarations)  # the last for std::stable_sort, as this standard library has it
# A debugger also shows the values of variables with -g in place of -g1. Optimising what the sanitizers add would take
# half as long again to compile.
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1")
set(CMAKE_CXX_FLAGS_RELEASE "-O2")
set(MAROVELL_CODE_OPTIONS -pthread)  # all that a precompiled header must share with the files that read it
if(MAROVELL_SANITIZE)
    list(APPEND MAROVELL_CODE_OPTIONS -fsanitize=address,undefined,float-cast-overflow -fno-sanitize=function
        -fno-sanitize-recover=all -fno-omit-frame-pointer)
    execute_process(COMMAND ${CMAKE_CXX_COMPILER} -print-file-name=libclang_rt.asan-${CMAKE_SYSTEM_PROCESSOR}.so
        OUTPUT_VARIABLE runtime)
    cmake_path(GET runtime PARENT_PATH runtime)
    add_link_options(-fsanitize=address,undefined -shared-libasan -Wl,-rpath,${runtime}
        -no-pie)  # a fifth smaller, and starts faster
endif()
add_compile_options(${MAROVELL_CODE_OPTIONS})

set(MAROVELL_FONTS /usr/share/fonts/truetype CACHE PATH "Where the font packages put their files")

# Huge pages for the compiler's memory, which save a fifth of its time; and a compiler cache and a fast linker, where
# the machine has them.
set(CMAKE_CXX_COMPILER_LAUNCHER env GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864)
find_program(CCACHE ccache)
if(CCACHE)
    # All copies of the project share one cache, but for one whose path has a letter that makefiles escape: ccache would
    # leave its path in what it stores, and another copy then never compiles an edited header.
    string(REGEX REPLACE ".*[ #$].*" "" shared_base "${PROJECT_SOURCE_DIR}")
    list(APPEND CMAKE_CXX_COMPILER_LAUNCHER CCACHE_NAMESPACE=marovell CCACHE_BASEDIR=${shared_base} CCACHE_NOHASHDIR=1
        CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
    # Else a program may be started while it is still being written; and several at once want one thread each.
    add_link_options(-fuse-ld=mold -Wl,--no-fork,--thread-count=1)
endif()

find_package(PkgConfig REQUIRED)
find_package(Python3 REQUIRED)
find_package(Threads REQUIRED)

# marovell_headers(NAME HEADER...): precompiles headers for the targets that link to NAME. Unlike CMake's own way this
# lets all copies of the project on a machine share the compiler cache: its file of that name ends in .sum, and tells
# what is in the headers but not where they are.
function(marovell_headers name)
    set(file ${PROJECT_BINARY_DIR}/${name}.pch)
    list(TRANSFORM ARGN PREPEND --include= OUTPUT_VARIABLE headers)
    string(TOUPPER "${CMAKE_BUILD_TYPE}" type)
    separate_arguments(options UNIX_COMMAND "${CMAKE_CXX_FLAGS_${type}}")
    set(codegen)
    if(CMAKE_BUILD_TYPE STREQUAL Debug)
        set(codegen -fpch-codegen)
    endif()
    set(compile ${CMAKE_CXX_COMPILER} -std=c++20 ${options} ${MAROVELL_CODE_OPTIONS} ${headers} -x c++-header
        -I${PROJECT_SOURCE_DIR}/src -I${PROJECT_SOURCE_DIR}/tests /usr/include/stdc-predef.h)
    add_custom_command(OUTPUT ${file} DEPFILE ${file}.d
        COMMAND ${compile} ${codegen} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -o ${file} -MD -MF ${file}.d
        COMMAND sh -c "(printf %s ${codegen}; \"$@\" -E -dD) | sed \"s:$0/::\" | sha256sum > \"${file}.sum\""
            ${PROJECT_SOURCE_DIR} ${compile}
        VERBATIM)
    add_library(${name} INTERFACE ${file})
    target_compile_options(${name} INTERFACE "SHELL:-include-pch \"${file}\"" -Wno-macro-redefined)
endfunction()

# What most files include anyway: headers of the system, of the lowest room, and of the rooms up to `core`. Who changes
# one of the house compiles nearly all anew.
set(system_headers algorithm any array chrono cmath deque filesystem functional map memory optional random ranges set
    span string unordered_map variant vector nlohmann/json.hpp pugixml.hpp)
set(platform_headers platform/HandLoop.h platform/Signal.h platform/World.h platform/network/HttpLoader.h
    platform/network/Socket.h platform/storage/Files.h)
set(core_headers base/CDebug.h core/CApplicationFacade.h core/CGlobalInfo.h display/Button.h display/Touches.h
    display/motion/Tween.h protocol/Int64.h protocol/Kiv2Dispatcher.h)
marovell_headers(engine-headers ${system_headers} ${platform_headers})
marovell_headers(game-headers ${system_headers} ${platform_headers} ${core_headers})
marovell_headers(test-headers ${system_headers} ${platform_headers} ${core_headers} gmock/gmock.h
    resources/loading/Content.h support/TestWorld.h)

# A debug build compiles their inline functions here, optimised, and not in each file that reads them. What they call may
# be missing in a program that doesn't need them.
if(CMAKE_BUILD_TYPE STREQUAL Debug)
    set(code ${PROJECT_BINARY_DIR}/headers.o)
    add_custom_command(OUTPUT ${code} DEPENDS ${PROJECT_BINARY_DIR}/test-headers.pch
        COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -O1 -g1 ${MAROVELL_CODE_OPTIONS} -Xclang -fno-validate-pch
            -fdata-sections -c test-headers.pch -o ${code} WORKING_DIRECTORY ${PROJECT_BINARY_DIR} VERBATIM)
    add_custom_target(headers-code DEPENDS ${code})
    foreach(headers engine-headers game-headers test-headers)
        target_link_libraries(${headers} INTERFACE ${code} -Wl,--gc-sections)
    endforeach()
endif()

# marovell_library(NAME [APART] [BUSY] LINKS ...): the library of one folder, made of all sources in it and below but for
# main.cpp. Headers are included from src/ on, as in "platform/Loop.h".
#
# Its files are compiled in eights, which saves most of the time because they share their templates. So what a file keeps to
# itself needs a name that no other file of the library uses. With APART each file is compiled alone.
# A BUSY library, in which the tests spend their time, is optimised in a debug build too.
function(marovell_library name)
    cmake_parse_arguments(ARG "APART;BUSY" "" "LINKS" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    if(sources)
        add_library(${name} STATIC ${sources})
        target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
        target_link_libraries(${name} PUBLIC ${ARG_LINKS})
        if(ARG_BUSY AND CMAKE_BUILD_TYPE STREQUAL Debug)
            target_compile_options(${name} PRIVATE -O1 "SHELL:-Xclang -fno-validate-pch")
        endif()
        if(name IN_LIST MAROVELL_GROUND OR name IN_LIST MAROVELL_GAME)
            target_link_libraries(${name} PRIVATE game-headers)
        else()
            target_link_libraries(${name} PRIVATE engine-headers)
        endif()
        if(NOT ARG_APART)
            set_target_properties(${name} PROPERTIES UNITY_BUILD ON UNITY_BUILD_BATCH_SIZE 8)
        endif()
    else()
        add_library(${name} INTERFACE)
        target_include_directories(${name} INTERFACE ${PROJECT_SOURCE_DIR}/src)
        target_link_libraries(${name} INTERFACE ${ARG_LINKS})
    endif()
endfunction()

# marovell_program(NAME LINKS ...): the program whose main.cpp is in the folder, built to build/PRESET/NAME.
function(marovell_program name)
    cmake_parse_arguments(ARG "" "" "LINKS" ${ARGN})
    add_executable(${name} main.cpp)
    target_link_libraries(${name} PRIVATE ${ARG_LINKS})
    set_property(TARGET ${name} PROPERTY RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR})
endfunction()

# marovell_messages(TARGET [CATALOGUE] SCHEMAS FILE ...): adds the message classes that schema files declare, which are
# named from the project's folder on. The header of VOZ::Auth::Auth_Req is "VOZ/Auth/Auth_Req.h". A changed schema file
# configures the build anew. With CATALOGUE these are the classes that messageCatalogue() lists.
function(marovell_messages target)
    cmake_parse_arguments(ARG "CATALOGUE" "" "SCHEMAS" ${ARGN})
    set(compiler tools/messages.py)
    set(out ${CMAKE_CURRENT_BINARY_DIR}/messages)
    execute_process(COMMAND ${Python3_EXECUTABLE} ${compiler} ${out} ${ARG_SCHEMAS}
        WORKING_DIRECTORY ${PROJECT_SOURCE_DIR} OUTPUT_VARIABLE sources ERROR_VARIABLE problem RESULT_VARIABLE failed)
    if(failed)
        message(FATAL_ERROR "${problem}")
    endif()
    string(REGEX MATCHALL "[^\n]+" sources "${sources}")
    if(NOT ARG_CATALOGUE)
        list(FILTER sources EXCLUDE REGEX "/catalogue.cpp$")
    endif()
    target_sources(${target} PRIVATE ${sources})
    target_include_directories(${target} PUBLIC ${out})
    # These are tables and constructors, where there is nothing to check but much to compile.
    set_source_files_properties(${sources} PROPERTIES
        COMPILE_OPTIONS "$<$<BOOL:${MAROVELL_SANITIZE}>:-fno-sanitize=undefined>")
    list(TRANSFORM ARG_SCHEMAS PREPEND ${PROJECT_SOURCE_DIR}/)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${ARG_SCHEMAS} ${PROJECT_SOURCE_DIR}/${compiler})
endfunction()

# marovell_tests(FOLDER LINKS ...): one test program, FOLDER-tests, from the files in tests/FOLDER, compiled in fours.
# The target `tests` builds them all.
add_custom_target(tests)
function(marovell_tests folder)
    cmake_parse_arguments(ARG "" "" "LINKS" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(sources)
        add_executable(${folder}-tests ${sources})
        target_include_directories(${folder}-tests PRIVATE ${PROJECT_SOURCE_DIR} ${PROJECT_SOURCE_DIR}/tests)
        target_link_libraries(${folder}-tests PRIVATE ${ARG_LINKS} test-headers GTest::gmock GTest::gtest_main)
        set_target_properties(${folder}-tests PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/tests/bin
            UNITY_BUILD ON UNITY_BUILD_BATCH_SIZE 4)
        add_dependencies(tests ${folder}-tests)
    endif()
endfunction()
