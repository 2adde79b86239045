using System;
using System.Diagnostics.CodeAnalysis;

namespace DravGame;

/// <summary>Error of fixed-point arithmetic. The simulation never catches it.</summary>
public sealed class FMathException(FMathException.REASON reason) : Exception
{
    public enum REASON
    {
        SQRT_MINUS = 0,
        DIVIDE_ZERO = 1,
        LN_NON_POSITIVE = 2,
    }

    public readonly REASON reason = reason;

    /// <summary>Throws in a method of its own, so that the operators stay small enough to be inlined.</summary>
    [DoesNotReturn]
    internal static void Throw(REASON reason) => throw new FMathException(reason);
}
