using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Lays a mine where the player aims. There is a limit to how many of a kind lie at a time.</summary>
public abstract class BuildMine<TMine>(int summonId, int startBuffId) : SkillScriptBase where TMine : Mine
{
    protected const int MaxSummon = 5;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        MakeRoom<TMine>(MaxSummon);
        return true;
    }

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if (Build<TMine>(summonId, AimedPlace) is not { } mine) return;
        mine.SetOwner(Caster);
        mine.TurnOnState(CharacterStateType.Untargettable, ForGood);
        Engine.BuffMgr.AddBuff(mine, mine, startBuffId, 0, false);
    }
}
