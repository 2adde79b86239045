using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// One concern of a character, such as its movement. The character creates its components, calls them at the events of its
/// life and updates them once a logic frame; the visible actor calls them once a rendered frame.
/// </summary>
public abstract class CharComponent(Character owner, CharComponent.ComponentType type)
{
    public enum ComponentType { Movement, Skill, Facade, FaceDirection, Property, Animation, Sound, Effect, Hud, OutOfBattleCheck }

    public Character Owner { get; } = owner;
    public ComponentType CompType { get; } = type;

    /// <summary>Whether the character can move at all. Read only by the moving components.</summary>
    public bool IsActive { get; set; }

    public virtual void Init() { }
    public virtual void HandleOper(List<PlayerOper> operList) { }
    public virtual void Update(VFixedPoint dt) { }
    public virtual void AffectActor(CharacterActor actor, float dt) { }
    public virtual void Clear() { }
    public virtual void OnCharacterDie() { }
    public virtual void OnDestroy() { }
}
