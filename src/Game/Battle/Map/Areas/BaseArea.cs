using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// A part of the map that does something to those who stand in it. The characters themselves notice where they stand;
/// the scene's manager gives the area its turn once a logic frame.
/// </summary>
public abstract partial class BaseArea : PlaceableObject
{
    /// <summary>Absent in an area that the map's holder does not list: such an area does nothing.</summary>
    public BattleEngine? Engine { get; private set; }

    /// <summary>Who is inside.</summary>
    public List<Character> CharacterList { get; } = [];

    /// <summary>Its shape; that on its own object when none is given.</summary>
    public Collider? AffectCollider;

    /// <summary>Unique on the map.</summary>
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

    /// <summary>Whoever has died inside is forgotten without leaving.</summary>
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

    public abstract AreaType GetAreaType();

    public virtual void OnAreaEnable() { }

    public virtual void OnAreaDisable()
    {
        for (int i = 0; i < CharacterList.Count; i++) OnExit(CharacterList[i]);
        CharacterList.Clear();
    }
}
