using System;
using Xunit;

namespace Engine.Tests.Basics;

public class ValueTests
{
    /// <summary>One that tells itself by another of its kind, such as its inverse, would never end.</summary>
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
