using Engine.Visuals;
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

/// <summary>Cues that all characters use, and cues that skills of many heroes share.</summary>
sealed class CommonCues : CueCatalogue
{
    protected override CueLine[] Lines =>
    [
        // Cues for death, revival and growth.
        new("Dead_01 WildMonster_Dead_01 WildMonster_Dead_02", DeathSound, End(6)),
        new("Dead_EnergyBomb01", Show(0, PlaceOf(Impact)), End(1.5f)),
        new("Rebirth_01", Attach(0, Root, new(0, -1, 0)), End(3)),
        new("FuHuo_00 FuHuo_01", Attach(0, Root, new(0, -1, 0)), End(20)),
        new("LevelUp_01", If(HasActor, Attach(0, Root, new(0, -0.8f, 0))), End(2)),
        new("AddExp_01", Attach(0, RootBottom), End(0.5f)),
        new("Health_Common", Attach(0, Root, new(0, -1, 0)), End(6)),

        // Cues for casts of skills.
        new("Common_Fire01", TriSkill, End(1)),
        new("Common_Reload", TriSkill, Do(static cue => cue.Animation?.SetBool((int)ANIM_PARAM.IsReload, true, false)), End(1)),
        new("Common_Shake01", Shake(0.1f, Left, 0.5f, 8, -0.8f), End(1)),
        new("Univerisal_Blank", End(1)),
        new("Univerisal_BlankFire", Pulse(ETT_SELECTION), TriSkill, End(1)),
        new("Univerisal_Fire01", TriSkill, Glow(6, 1.2f, -1.2f), Attach(0, RootBottom), End(1.5f)),
        new("Univerisal_Fire01Chest", TriSkill, Attach(0, RootChest), End(0.85f)),
        new("Univerisal_Fire01Root", TriSkill, Attach(0, Root), End(1.5f)),
        new("Univerisal_SelfRootAOE01", Attach(0, RootBottom), At(0.2f, Shake(0.1f, Left, 0.25f, 12, -0.8f)), TriSkill, End(1.3f)),

        // Cues for hits.
        new("Univerisal_Bodyshot01", Strike(0), End(1)),
        new("Univerisal_Bodyshot", Strike(0), Strike(1), End(1)),
        new("Univerisal_Headshot01", Strike(0), ShakeTarget(0.2f, Left, 0.04f, 10, 0), End(1)),
        new("Shield_Impact01", Show(0, static cue => cue.Info.TargetPos), End(0.5f)),

        // Cues for buffs, which last as long as the buff.
        new("Univerisal_Buff01", Attach(0, Root)),
        new("Stun", Attach(0, Headshot, new(-0.15f, 0, 0.5f)), Always(LieFlat), End(3.5f)),
        new("ShieldUpBuff_01 AtkUpBuff_01 PowerShieldBuff_01 FuelSlow_Buff01 Imprisonment Invincible_Buff01 LowSpeed_Buff01", Attach(0, RootBottom)),
        new("SpeedUp_Buff01 M4_SpeedUp_Buff Fuel_Buff01", Attach(0, RootChest)),
        new("SpeedUpBuff_01", Attach(0, RootBottom), BreakTrail),
        new("CureBuff_01 CureBuff_01_item", Attach(0, Root, new(0, -1, 0))),
        new("CureBuff_Robot", Attach(0, RootChest)),
        new("MoveHurt_Buff01", Attach(0, Headshot)),
        new("Disarm", AboveChest(0, 3)),
        new("SignExpose_Buff01", Attach(0, Headshot, new(0, 0, 0.5f))),
        new("SneakAttack", Attach(0, RootBottom, new(0, 1.2f, 0)), Shake(0.2f, Up, 0.25f, 7, -0.3f), End(0.8f)),
        new("StrengthenRobot_Buff01", Attach(0, RootBottom, new(0, 1, 0))),
        new("StrengthenRobot_Buff02", At(0.3f, Attach(0, RootBottom))),
        new("SpiderWeb_Buff01", SpiderWeb),

        // Cues for changes of a character's range of sight, and for characters who hide in grass.
        new("Common_vision01", If(IsFriendly, Attach(0, Headshot, new(0, 0.5f, 0))), End(3)),
        new("Common_vision02", If(IsMain, Attach(0, Headshot, new(0, 0, 2))), End(4)),
        new("ItemEye_VRangeBuff", If(IsFriendly, Attach(0, RootBottom))),
        new("Common_InGrass01 Common_Walk01"),
        new("TransParentBuff_01", Finally(static _ => MDebug.Log("OnEnd!!"))),

        // Cues that are moved and ended by the code that plays them.
        new("Universal_Projectile RegainBullet_01"),
        new("ShowModel_Common", End(10)),
    ];

    const float LeastBetweenWebs = 0.5f;

    /// <summary>Shows a spider's web. A web that tightens again within half a second is not shown twice.</summary>
    static readonly CueStep SpiderWeb = new((cue, time) =>
    {
        float last = cue.Func.GetCharactorData<float>("Time");
        if (last > 0 && Clock.GameTime - last < LeastBetweenWebs)
        {
            End(0).Begin(cue, time);
            return;
        }
        cue.Func.SetCharactorData("Time", Clock.GameTime);
        Attach(0, RootChest).Begin(cue, time);
        End(0.5f).Begin(cue, time);
    }, new CuePiece(0, PieceLook.Aura));

    /// <summary>Interrupts the trail that a cue draws behind its owner when the owner goes through a gate.</summary>
    static readonly CueStep BreakTrail = new(static (cue, _) =>
    {
        if (cue.Piece(0)?.Placement.Find("Trail_01")?.Object.Get<TrailView>() is not { } trail) return;
        int breaks = 0;
        BattleEvents.CharacterTransfer.Register(OnTransfer);
        cue.Finally(_ =>
        {
            BattleEvents.CharacterTransfer.Unregister(OnTransfer);
            trail.IsEnabled = true;
        });

        void OnTransfer(Character character)
        {
            if (character != cue.Info.Owner) return;
            trail.IsEnabled = false;
            breaks++;
            cue.Func.Wait(0.3f, () => trail.IsEnabled = --breaks == 0);
        }
    }, new CuePiece(0, PieceLook.Aura, "Trail_01"));

    static void LieFlat(ListedCue cue)
    {
        foreach (SceneObject? piece in cue.Effects)
            if (piece.Live() is { } live) live.Placement.Angles = new Vec3(270, 90, 0);
    }
}
