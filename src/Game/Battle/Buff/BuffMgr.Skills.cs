using System;

namespace DravGame.Skill;

/// <summary>What skills tell buffs, and ask of them.</summary>
public partial class BuffMgr
{
    /// <summary>With the slot and the skill's id.</summary>
    public static readonly Action<BuffInstance, int, int> EventAttach = static (buff, slot, skill) => { },
        EventDetach = static (buff, slot, skill) => { },
        EventEnterAttack = static (buff, slot, skill) => { },
        EventFinishAttack = static (buff, slot, skill) => { };

    /// <summary>With the slot and the change.</summary>
    public static readonly Action<BuffInstance, int, VFixedPoint> EventAmmoChanged = static (buff, slot, change) => { };

    public static TableSkillBuff? GetBuffInfo(int buffID) => TableSkillBuffScriptable.Get()?.GetData(buffID);
    public static void Preload(int id, int skinId, int poolCount) { }

    public void FireBuffEvents<T1, T2>(Character? target, Action<BuffInstance, T1, T2> buffEvent, T1 first, T2 second) { }

    /// <summary>Seconds; -1 for good.</summary>
    public VFixedPoint CalcBuffDuraion(Character? target, TableSkillBuff row) => row.BuffTime;

    /// <summary>The newest with that id, also a finished one.</summary>
    public BuffInstance? FindBuff(Character? target, int id) => target?.FindBuff(id);

    public bool IsCharacterHasBuff(Character? target, int id) => false;
    public int GetBuffCount(Character? target, int id) => 0;
    public void RemoveBuff(Character? target, int buffID) { }
}
