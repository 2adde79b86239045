using DravGame.Skill;

namespace DravGame;

/// <summary>What players see of a character: its model, and hits and healing.</summary>
public partial class Character
{
    const string CommonModel = "NewAnimationSystem/CommonModel/CommonModel.prefab";

    /// <summary>The logic frame of the last number.</summary>
    public int LastHudTime;

    /// <summary>True hides the bars and names above the character.</summary>
    public virtual bool IsHideUI() => false;

    /// <param name="isVirtual">Gets a common model that stays hidden.</param>
    public void CreateActor(bool isVirtual)
    {
        Actor.Live()?.Release();
        Actor = Type == CharacterType.Virtual
            ? CharacterActor.CreateActor(CharacterID, CommonModel, 1, "")
            : CharacterActor.CreateActor(CharacterID, Info.SkinInfo);
        if (Actor.Live() is null)
        {
            MDebug.LogError($"找策划查表 Create CharacterID:[{CharacterID}] WithSkin:[{Info.SkinInfo?.ID}] Error!!");
            return;
        }
        Actor!.OnInitSuccess(this);
        Actor.Hid = isVirtual;
    }

    /// <summary>A red flash, and a number for those whom it concerns.</summary>
    /// <param name="change">What the health really changed by.</param>
    public void CreateRepresent(Damage damage, VFixedPoint change)
    {
        if (Actor.Live() is { IsRendering: true }) RepresentWithShot(damage.Copy(), damage.TotalAmount > VFixedPoint.Zero ? ShownDamage(damage) : change);
    }

    /// <summary>Apart, since whatever a closure holds is allocated at the beginning of its method.</summary>
    void RepresentWithShot(Damage damage, VFixedPoint number) => SkillEffect.ShowWithShot(() => Represent(damage, number));

    void Represent(Damage damage, VFixedPoint number)
    {
        if (Actor.Live() is not { } actor) return;
        bool isHurt = damage.TotalAmount > VFixedPoint.Zero;
        if (isHurt) FacadeComp.BeginFlashRed();

        Character? caster = damage.GetCaster();
        if (IsMainChar || caster is { IsMainChar: true }) ShowNumber(actor, damage, isHurt, caster, number);
        if (IsMainChar) actor.OnDamaged(damage);
    }

    void ShowNumber(CharacterActor actor, Damage damage, bool isHurt, Character? caster, VFixedPoint number)
    {
        if (Engine.Ticks - LastHudTime < GameConst.BattleHUDInterval && !damage.IgnorePopupCd) return;
        if (isHurt ? caster is { IsMainChar: true } && !CanBeAimmedBy(caster) : number <= VFixedPoint.Zero) return;
        LastHudTime = Engine.Ticks;
        Vec3 direction = isHurt && caster is not null ? (Position - caster.Position).vec3 with { Y = 0 } : Vec3.Up;
        actor.MakePopupText(damage, direction, number);
    }

    /// <summary>What a computer player is given on top does not show.</summary>
    VFixedPoint ShownDamage(Damage damage)
    {
        if (IsStatsActive(CharacterStateType.CannotDamage)) return VFixedPoint.Zero;
        if (damage.GetCaster() is not { Type: CharacterType.Player } caster
            || Engine.GetPlayerInfo(caster.PlayerIndex) is not { Type: PlayerType.AI }) return damage.TotalAmount;
        VFixedPoint more = More(caster, CharacterPropertyType.ED);
        return more == VFixedPoint.Zero ? damage.TotalAmount : damage.TotalAmount / more;
    }
}
