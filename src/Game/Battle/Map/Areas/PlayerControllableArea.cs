using Engine.Content;

namespace DravGame;

/// <summary>
/// A switch on the map. A player who holds the switch for a while without being hurt owns it, and can fire it from nearby until another player has taken it.
/// </summary>
public sealed partial class PlayerControllableArea : BaseArea
{
    /// <summary>Seconds for which a player must hold the switch to own it.</summary>
    public float OccupyTime;

    /// <summary>Seconds from one firing of the switch until its owner can fire it again.</summary>
    public float ActiveCD;

    /// <summary>Distance, in units of the world, within which the owner can trigger the switch.</summary>
    public float ActiveRange;

    /// <summary>Called when the switch has a new owner.</summary>
    public Listeners? OccupyEvent;

    /// <summary>Called when the owner triggers the switch. Null for a switch that cannot be triggered, which has no button for it.</summary>
    public Listeners? TriggerEvent;

    VFixedPoint heldTime, lastActiveTime;
    bool isHolderHurt;

    /// <summary>The player who has triggered a switch last; null for none.</summary>
    public static Character? TriggeringPlayer { get; private set; }

    static PlayerControllableArea() => Framework.StaticState.OnReset(static () => TriggeringPlayer = null);

    public Character? Owner { get; private set; }
    public Character? HoldingPlayer { get; private set; }
    public bool HasActiveButton => TriggerEvent is not null;
    public bool IsInCooldown() => Now < lastActiveTime + VFixedPoint.Create(ActiveCD);

    EventHandlers Heard => field ??= new(this) { { BattleEvents.CharacterTakeDamage, OnTakeDamage } };
    VFixedPoint Now => Engine is { } engine ? engine.Dt * engine.Ticks : VFixedPoint.Zero;

    public override AreaType GetAreaType() => AreaType.Trigger;

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        this.CallSafely(static area => area.CreateHud());
    }

    public override void OnEnter(Character player) => ShowButton();
    public override void OnExit(Character player) => this.CallSafely(static (area, leaving) => area.HideButton(leaving), player);

    public override void Tick(VFixedPoint dt)
    {
        this.CallSafely(static area => area.ShowMark());
        base.Tick(dt);
        if (Engine is null) return;
        if (HoldingPlayer is { } holder) Hold(holder, dt);
        if (Owner is { } owner) Control(owner);
    }

    /// <summary>Lets a player begin to hold the switch. False while another player holds it.</summary>
    public bool OnStartOccupy(Character player)
    {
        if (HoldingPlayer is not null) return false;
        HoldingPlayer = player;
        (heldTime, isHolderHurt) = (VFixedPoint.Zero, false);
        Heard.Register();
        ShowButton();
        return true;
    }

    /// <summary>Ends a player's hold of the switch. Does nothing for a player who does not hold it.</summary>
    public void OnEndOccupy(Character player)
    {
        if (player != HoldingPlayer) return;
        HoldingPlayer = null;
        heldTime = VFixedPoint.Zero;
        Heard.Unregister();
        ShowButton();
        player.EndOccupyTrigger();
    }

    /// <summary>Ends the current hold of the switch. Called by objects of the scene.</summary>
    public void EndOccupy()
    {
        if (HoldingPlayer is { } holder) OnEndOccupy(holder);
    }

    /// <summary>Triggers the switch. False during the cooldown, and for players who do not own the switch.</summary>
    public bool OnActiveTrigger(Character triggetPlayer)
    {
        if (triggetPlayer != Owner || IsInCooldown()) return false;
        Engine?.Stats.OnTriggerAreaRecordCount((int)AreaID, true);
        lastActiveTime = Now;
        this.CallSafely(static area => area.PlayTrigger());
        TriggeringPlayer = Owner;
        TriggerEvent?.Call();
        EndOccupy();
        return true;
    }

    void ShowButton() => this.CallSafely(static area => area.RefreshOccupyButton());

    void OnTakeDamage(Character victim, Damage damage) => isHolderHurt |= victim == HoldingPlayer;

    void Hold(Character holder, VFixedPoint dt)
    {
        if (isHolderHurt || !holder.Alive)
        {
            OnEndOccupy(holder);
            return;
        }
        heldTime += dt;
        if (heldTime <= VFixedPoint.Create(OccupyTime))
        {
            this.CallSafely(static area => area.ShowHold());
            return;
        }
        SetOwner(holder);
        OccupyEvent?.Call();
        OnEndOccupy(holder);
    }

    void SetOwner(Character next)
    {
        if (next == Owner) return;
        Character? before = Owner;
        if (before?.ControllingTrigger == this) before.ControllingTrigger = null;
        Owner = next;
        Engine!.Stats.OnTriggerAreaRecordCount((int)AreaID, false);
        this.CallSafely(static (area, before, next) => area.ShowOwner(before, next), before, next);
        ShowButton();
    }

    /// <summary>Lets the owner trigger the switch while near it. An owner who is near several switches can trigger only the nearest.</summary>
    void Control(Character owner)
    {
        VFixedPoint range = VFixedPoint.Create(ActiveRange), reach = range * range, distance = SquareDistance(owner, this);
        if (owner.ControllingTrigger == this)
        {
            if (!owner.Alive || distance > reach || IsInCooldown()) owner.ControllingTrigger = null;
            return;
        }
        if (!owner.Alive || IsInCooldown() || distance >= reach) return;
        if (owner.ControllingTrigger is not { } other || distance < SquareDistance(owner, other)) owner.ControllingTrigger = this;
    }

    static VFixedPoint SquareDistance(Character owner, PlayerControllableArea area) => (owner.Position - new VInt3(area.Position)).sqrMagnitude;
}
