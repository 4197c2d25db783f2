#pragma once

#include <exception>
#include <stdexcept>
#include <string>
#include <vector>

namespace tolvex {

// The root of the game's own errors. It remembers what caused it:
//   catch (...) { throw Error("The table could not be loaded.", std::current_exception()); }
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message, std::exception_ptr cause = nullptr)
        : std::runtime_error(message), cause(std::move(cause)) {}

    const std::exception_ptr& Cause() const { return cause; }

private:
    std::exception_ptr cause;
};

// A caller passed something that the operation does not take; the message ends with the argument's name.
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

// Text or bytes that do not have the form that their reader expects.
class FormatError : public Error {
public:
    using Error::Error;
};

namespace ExceptionExtensions {

// The error, its cause, the cause's cause and so on: at most `limit` of them, but always the error itself.
// They live as long as `error`.
std::vector<const std::exception*> GetInnerExceptions(const std::exception& error, int limit);

}

}
