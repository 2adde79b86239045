using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Lays a mine at the aimed place. The number of mines of each kind is limited.</summary>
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
