using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Puts up an eye that watches the surroundings for the caster.</summary>
public sealed class Item_Eye : SkillScriptBase
{
    const int SummonId = 10074, WatchBuff = 12303901;

    VFixedPoint Lifespan => Info.ScriptArg0;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonId, poolCount, skinId);

    /// <summary>Puts up one watching eye and ends the attack at once, even when attack frames are still to come.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        base.OnRealAttackUpdate(dt);
        if (Build<ItemEye>(SummonId, Caster.Position) is not { } eye) return true;
        eye.Lifespan = Lifespan;
        eye.SetLifeTime(Lifespan);
        eye.TurnOnState(CharacterStateType.Untargettable, Lifespan);
        Engine.BuffMgr.AddBuff(eye, eye, WatchBuff, 0, false);
        return true;
    }
}
