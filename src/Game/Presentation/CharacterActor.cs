/*
 * Holds the flags that say whether a character's body is seen, and is the type through which other
 * code reaches that body. Creating an actor and looking up a hang point can both yield null, so
 * callers must check the result before they use it.
 */
namespace DravGame;

/// <summary>The body that players see.</summary>
public partial class CharacterActor : PoolCtrl
{
    /// <summary>Whatever the rules of sight say.</summary>
    public bool Hid { get; set; }

    /// <summary>
    /// Separate from Hid: CameraWatchFollow sets this and IsRendering to true for the character it
    /// begins to watch, but leaves Hid as it is.
    /// </summary>
    public bool IsVisible { get; set; }

    /// <summary>Some camera draws it.</summary>
    public bool IsRendering { get; set; }

    public static void Preload(int characterID, int poolCount, int skinID) { }
    public static CharacterActor? CreateActor(int characterID, TableSkin? skinInfo) => null;
    public static CharacterActor? CreateActor(int characterID, string modelName, float scale, string script) => null;

    public void OnInitSuccess(Character _kCharacter) { }
    public void SetFOWRange(float range) { }
    public void SetFOWHeight(float height) { }

    public SceneObject? GetHangPoint(eHangPoint _eType, int _iIndex) => null;

    public virtual void DoDead(bool isCritical) { }
    public virtual void OnRevive() { }
    public virtual void OnSpawn(bool playSpawnFx) { }
    public void OnExp(int exp) { }
    public void OnStartReviving() { }
    public void OnStopReviving() { }
    public void OnSuccessReviving() { }
    public void OnDamaged(Damage damage) { }
    public void MakePopupText(Damage damage, Vec3 popupDir, VFixedPoint number) { }
    public void PopupIOScore(int ioScore) { }
}
