#pragma once

#include <exception>
#include <stdexcept>
#include <string>
#include <vector>

namespace tolvex {

// The base class of the game's errors. It stores the cause:
//
//   catch (...) { throw Error("The table could not be loaded.", std::current_exception()); }
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message, std::exception_ptr cause = nullptr)
        : std::runtime_error(message), cause(std::move(cause)) {}

    const std::exception_ptr& Cause() const { return cause; }

private:
    std::exception_ptr cause;
};

// An invalid argument; the message ends with its name.
class ArgumentError : public Error {
public:
    ArgumentError(const std::string& argument, const std::string& message)
        : Error(message + " (" + argument + ")"), argument(argument) {}

    const std::string& Argument() const { return argument; }

private:
    std::string argument;
};

class MissingArgumentError : public ArgumentError {
public:
    explicit MissingArgumentError(const std::string& argument) : ArgumentError(argument, "Value cannot be null.") {}
};

class OutOfRangeError : public ArgumentError {
public:
    using ArgumentError::ArgumentError;
};

// The object's state does not allow the operation.
class InvalidOperationError : public Error {
public:
    using Error::Error;
};

class NotImplementedError : public Error {
public:
    using Error::Error;
};

// Text or bytes in an invalid format.
class FormatError : public Error {
public:
    using Error::Error;
};

namespace ExceptionExtensions {

// The error and its chain of causes: at most `limit`, but always the error itself. They are valid as long as `error`.
std::vector<const std::exception*> GetInnerExceptions(const std::exception& error, int limit);

}

}
