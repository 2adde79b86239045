using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// One concern of a character. The character makes its components, tells them of its life and runs them once a
/// logic frame; the visible actor asks them once a rendered frame.
/// </summary>
public abstract class CharComponent(Character owner, CharComponent.ComponentType type)
{
    public enum ComponentType { Movement, Skill, Facade, FaceDirection, Property, Animation, Sound, Effect, Hud, OutOfBattleCheck }

    public Character Owner { get; } = owner;
    public ComponentType CompType { get; } = type;

    /// <summary>Read by the moving components alone.</summary>
    public bool IsActive { get; set; }

    public virtual void Init() { }
    public virtual void HandleOper(List<PlayerOper> operList) { }
    public virtual void Update(VFixedPoint dt) { }
    public virtual void AffectActor(CharacterActor actor, float dt) { }
    public virtual void Clear() { }
    public virtual void OnCharacterDie() { }
    public virtual void OnDestroy() { }
}
