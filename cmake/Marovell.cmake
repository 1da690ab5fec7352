# Settings and helpers that every folder's CMakeLists.txt uses.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

option(MAROVELL_SANITIZE "Build with AddressSanitizer and UndefinedBehaviorSanitizer" OFF)

add_compile_options(-Wall -Wextra -Wpedantic -Wshadow=local -Wnon-virtual-dtor -Woverloaded-virtual -Werror)
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU AND CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
    add_compile_options(-Wno-array-bounds -Wno-restrict -Wno-stringop-overflow)  # it sees faults in std::string that aren't there
endif()
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1")  # optimising what the sanitizers add takes half as long again to compile
set(CMAKE_CXX_FLAGS_RELEASE "-O2")
if(MAROVELL_SANITIZE)
    add_compile_options(-fsanitize=address,undefined,float-cast-overflow -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
endif()

set(MAROVELL_FONTS /usr/share/fonts/truetype CACHE PATH "Where the font packages put their files")
set(MAROVELL_PACK ${PROJECT_SOURCE_DIR}/build/pack CACHE PATH "The resource pack that all builds of the game share")

# A compiler cache and a fast linker, where the machine has them.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold -Wl,--no-fork)  # else a program may be started while it is still being written
endif()

find_package(PkgConfig REQUIRED)
find_package(Python3 REQUIRED)
find_package(Threads REQUIRED)

# The standard headers that nearly every file reads, compiled once for each library.
set(MAROVELL_PRECOMPILED <algorithm> <chrono> <cstdint> <functional> <map> <memory> <optional> <string>
    <string_view> <unordered_map> <utility> <vector>)

# marovell_library(NAME [APART] [BUSY] LINKS ...): the library of one folder, made of all sources in it and below but for
# main.cpp. Headers are included from src/ on, as in "platform/Loop.h".
#
# Its files are compiled in fours, which halves the time because they share their templates. So what a file keeps to
# itself needs a name that no other file of the library uses. With APART each file is compiled alone.
# A BUSY library, in which the tests spend their time, is optimised in a debug build too.
function(marovell_library name)
    cmake_parse_arguments(ARG "APART;BUSY" "" "LINKS" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    if(sources)
        add_library(${name} STATIC ${sources})
        target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
        target_precompile_headers(${name} PRIVATE ${MAROVELL_PRECOMPILED})
        target_link_libraries(${name} PUBLIC ${ARG_LINKS})
        target_compile_options(${name} PRIVATE $<$<AND:$<BOOL:${ARG_BUSY}>,$<CONFIG:Debug>>:-O1>)
        if(NOT ARG_APART)
            set_target_properties(${name} PROPERTIES UNITY_BUILD ON UNITY_BUILD_BATCH_SIZE 4)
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

# marovell_tests(FOLDER LINKS ...): one test program, FOLDER-tests, from the files in tests/FOLDER.
function(marovell_tests folder)
    cmake_parse_arguments(ARG "" "" "LINKS" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(sources)
        add_executable(${folder}-tests ${sources})
        target_include_directories(${folder}-tests PRIVATE ${PROJECT_SOURCE_DIR} ${PROJECT_SOURCE_DIR}/tests)
        target_precompile_headers(${folder}-tests REUSE_FROM test-headers)
        target_link_libraries(${folder}-tests PRIVATE ${ARG_LINKS} GTest::gmock GTest::gtest_main)
        set_property(TARGET ${folder}-tests PROPERTY RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/tests/bin)
    endif()
endfunction()
