/*
 * Accepts effect cues for its owner; the cue methods here do nothing.
 */
namespace DravGame;

/// <summary>Plays a character's effect cues.</summary>
public partial class EffectComponent(Character owner) : CharComponent(owner, ComponentType.Effect)
{
    public void PlayIoLevelUp() { }
    /// <summary>
    /// Null for all arguments, so callers must cope without a cinematic.
    /// </summary>
    public Cinematic? PlayHitCmt(int id, CinematicInfo cInfo, int skinId) => null;
    public void PlayMainWeaponRegain(int cmtID) { }
    public void StopMainWeaponRegion() { }
}
