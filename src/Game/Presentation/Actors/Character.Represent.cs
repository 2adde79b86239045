using DravGame.Skill;

namespace DravGame;

// The visible side of a character: its model, and the effects of hits and healing.
public partial class Character
{
    const string CommonModel = "NewAnimationSystem/CommonModel/CommonModel.prefab";

    /// <summary>Logic frame in which the last damage or healing number was shown.</summary>
    public int LastHudTime;

    /// <summary>Returns whether the bars and names above the character are hidden.</summary>
    public virtual bool IsHideUI() => false;

    /// <param name="isVirtual">Whether the model stays hidden.</param>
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

    /// <summary>Shows damage or healing: a red flash, and a number if the player has caused or received it.</summary>
    /// <param name="change">Amount by which the health has really changed.</param>
    public void CreateRepresent(Damage damage, VFixedPoint change)
    {
        if (Actor.Live() is { IsRendering: true }) RepresentWithShot(damage.Copy(), damage.TotalAmount > VFixedPoint.Zero ? ShownDamage(damage) : change);
    }

    /// <summary>
    /// Shows damage or healing when the shot that causes it arrives. A method of its own, since variables that a lambda captures are allocated at the start of
    /// a method, even if the lambda is never reached.
    /// </summary>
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

    /// <summary>Returns the damage to show, without the bonus that computer players are given.</summary>
    VFixedPoint ShownDamage(Damage damage)
    {
        if (IsStatsActive(CharacterStateType.CannotDamage)) return VFixedPoint.Zero;
        if (damage.GetCaster() is not { Type: CharacterType.Player } caster
            || Engine.GetPlayerInfo(caster.PlayerIndex) is not { Type: PlayerType.AI }) return damage.TotalAmount;
        VFixedPoint more = More(caster, CharacterPropertyType.ED);
        return more == VFixedPoint.Zero ? damage.TotalAmount : damage.TotalAmount / more;
    }
}
