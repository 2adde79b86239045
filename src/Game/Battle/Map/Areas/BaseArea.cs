using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// Base class of areas, which affect the characters inside. Characters find out by themselves in which areas they are; <see cref="SceneDataMgr"/> updates each
/// area once a logic frame.
/// </summary>
public abstract partial class BaseArea : PlaceableObject
{
    /// <summary>The match to which the area belongs; null when the map's data does not list the area, which then does nothing.</summary>
    public BattleEngine? Engine { get; private set; }

    /// <summary>Characters inside the area.</summary>
    public List<Character> CharacterList { get; } = [];

    /// <summary>Shape of the area; by default the collider on the area's own object.</summary>
    public Collider? AffectCollider;

    /// <summary>ID of the area, unique on its map.</summary>
    public uint AreaID;

    public Vec3 Position => Placement.Position;

    public bool IsAreaEnable
    {
        get => AffectCollider.Live() is { IsEnabled: true };
        set
        {
            if (AffectCollider.Live() is not { } shape || shape.IsEnabled == value) return;
            if (value) OnAreaEnable();
            else OnAreaDisable();
            shape.IsEnabled = value;
        }
    }

    public override void OnFirstFrame()
    {
        CharacterList.Clear();
        AffectCollider ??= Object.Get<Collider>();
        this.CallSafely(static area => area.FindLook());
    }

    public virtual void Init(BattleEngine engine) => Engine = engine;

    public void Enter(Character character)
    {
        if (!CharacterList.Contains(character)) CharacterList.Add(character);
        OnEnter(character);
        BattleEvents.EnterTriggerArea.Trigger(this, character);
    }

    public void Exit(Character character)
    {
        CharacterList.Remove(character);
        OnExit(character);
        BattleEvents.ExitTriggerArea.Trigger(this, character);
    }

    public virtual void OnEnter(Character character) { }
    public virtual void OnExit(Character character) { }

    /// <summary>Affects the living characters inside. Dead ones are dropped without a call of <see cref="OnExit"/>.</summary>
    public virtual void Tick(VFixedPoint dt)
    {
        for (int i = CharacterList.Count - 1; i >= 0; i--)
        {
            // An effect on one character may drive others out of the area.
            if (i >= CharacterList.Count) continue;
            if (CharacterList[i].Alive) Affect(CharacterList[i], dt);
            else CharacterList.RemoveAt(i);
        }
    }

    /// <summary>Called for each character inside, once a logic frame.</summary>
    public virtual void Affect(Character character, VFixedPoint dt) { }

    /// <summary>
    /// Drops the dead. For kinds that also affect the dead: those do not leave the area by themselves, and would set it off until the end of the match.
    /// </summary>
    protected void ForgetDead() => CharacterList.RemoveAll(static character => !character.Alive);

    public abstract AreaType GetAreaType();

    public virtual void OnAreaEnable() { }

    public virtual void OnAreaDisable()
    {
        for (int i = 0; i < CharacterList.Count; i++) OnExit(CharacterList[i]);
        CharacterList.Clear();
    }
}
