using System;

namespace Engine.Scripting;

/// <summary>
/// The public members of this class can be used by scripts, under their own names. Without it a script that
/// is handed such an object can only pass it on.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Interface)]
public sealed class ToScriptsAttribute : Attribute;
