using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class ConfectionerBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["SGS_SugarBomb_Yellow_2"] = static () => new HookScript { AmmoChanged = RefillWeapon },
    };

    /// <summary>Refills the magazine after each shot. The refill raises the same event again, which then changes nothing, since the magazine is full.</summary>
    static void RefillWeapon(BaseBuffScript buff, int slot, VFixedPoint change)
    {
        if (slot == Character.MainSkillSlot) buff.Target.GetSkillBySlot(slot)?.Ammo?.Reset(true);
    }
}
