using System;
using Xunit;

namespace Engine.Tests.Basics;

public class ValueTests
{
    /// <summary>A ToString that prints another value of its own type, such as an inverse, would overflow the stack.</summary>
    [Fact]
    public void EveryValueCanBeLogged()
    {
        foreach (Type type in typeof(Quat).Assembly.GetTypes())
        {
            if (type is { IsValueType: true, IsEnum: false, IsByRefLike: false, ContainsGenericParameters: false, IsNested: false })
                Assert.NotNull(Activator.CreateInstance(type)!.ToString());
        }
    }
}
