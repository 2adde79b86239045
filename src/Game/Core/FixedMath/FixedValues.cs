/*
 * Registers two text parsers with the content reader from a module initializer, so no game code
 * has to call it first.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using Engine.Content;

namespace DravGame;

/// <summary>Lets scenes and templates contain fixed-point numbers and vectors, written like floats.</summary>
static class FixedValues
{
#pragma warning disable CA2255 // Content is read before any code of the game runs.
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Register()
    {
        // The conversion cuts toward zero: "0.1" becomes raw 6553, not 6554.
        Values.Register(static text => VFixedPoint.Create(float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture)));
        // The var pattern always matches; it only names the parsed numbers.
        Values.Register(static text => Values.Numbers(text, 3) is var n ? new VInt3(new Vec3(n[0], n[1], n[2])) : default);
    }
}
