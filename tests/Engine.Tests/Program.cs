using System;
using Engine.Tests.Physics;

namespace Engine.Tests;

/// <summary>What tests run a second time in a process of their own, under other conditions.</summary>
public static class Program
{
    public static void Main(string[] what)
    {
        if (what is ["rays"]) Console.Write(RayTests.Scatter());
    }
}
