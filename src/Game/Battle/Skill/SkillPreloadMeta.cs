using System;

namespace DravGame.Skill;

/// <summary>
/// On the public static method of a skill script that puts what the skill will need into the pools. It takes the
/// skill's row, the skin's id and the number of copies.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SkillPreloadMeta : Attribute;
