using System;

namespace DravGame.Skill;

/// <summary>
/// Marks the public static method of a skill script that fills the object pools for the skill. Its parameters are the skill's row, the skin's id
/// and the number of copies to create of each pooled object.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SkillPreloadMeta : Attribute;
