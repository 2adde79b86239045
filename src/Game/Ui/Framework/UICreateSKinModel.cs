/*
 * Keeps one skin model at a time in a static field, so a request for either panel replaces the
 * model shown before. The two panel-specific calls lead to CreateSkinModel, which looks up the
 * skin's row, clears the old model, places the new one under the panel's root and starts its
 * animation. Rotate then turns whichever model is held.
 */
using DravGame.Framework;
using DravGame.ImageEffects;
using Pellmar;

namespace DravGame;

/// <summary>Shows the model of a skin on the panel with its details and on the panel that awards it.</summary>
public sealed class UICreateSKinModel : SingletonBehaviour<UICreateSKinModel>
{
    /// <summary>Layer of the skin's model. No other object uses it outside a match.</summary>
    const int SkinLayer = 18;

    const float TableUnits = 1000;

    public Placement? skinInfoRoot, gainSkinRoot;

    static SceneObject? characterModel;

    static UICreateSKinModel() => StaticState.OnReset(static () => characterModel = null);

    public void CreateSkinInfoModel(int skinID) => CreateSkinModel(skinID, skinInfoRoot, false, true);
    public void CreateGainSkinModel(int skinID) => CreateSkinModel(skinID, gainSkinRoot, true, false);

    public void CreateSkinModel(int skinID, Placement? parent, bool playAnim, bool isFinishModel)
    {
        if (TableSkinScriptable.Get()?.GetData(skinID) is not { } skin)
        {
            MDebug.LogError("Invalid SkinID : " + skinID);
            return;
        }
        // Comes after the lookup, so an unknown ID leaves the previous model in place, while a
        // failed creation leaves none.
        Clear();
        if (CharacterActor.CreateActorShow(skin.CharID, isFinishModel, skinID) is not { } model) return;
        model.Placement.SetParent(parent);
        if (parent is not null && parent == gainSkinRoot) model.Placement.LocalPosition = Place(skin.SkinGetModelRoot);
        else if (parent is not null && parent == skinInfoRoot) model.Placement.LocalPosition = Place(skin.SkinModelRoot);
        // Set after parenting, so that the model faces as its root does.
        model.Placement.LocalRotation = Quat.Identity;
        model.Placement.LocalScale = Vec3.One;
        model.Placement.SetLayer(SkinLayer);
        characterModel = model;
        if ((Object.Below<post_DepthOfField>() ?? Placement.Parent?.Object.Below<post_DepthOfField>()) is { } focus)
            focus.FocalTransform = model.Get<CharacterArtInterface>()?.GetHangPoint(eHangPoint.Headshot, 0);
        if (model.Get<ShowAnimation>() is not { } shown) return;
        shown.SetUp(true);
        shown.Greet(playAnim);
    }

    public void Rotate(float degrees)
    {
        if (characterModel.Live() is { } model) model.Placement.LocalRotation *= Quat.FromAngles(0, degrees, 0);
    }

    public override void OnDestroyed()
    {
        Clear();
        base.OnDestroyed();
    }

    static void Clear()
    {
        // Cues are released first, while the model's component can still be reached.
        characterModel.Live()?.Get<ShowAnimation>()?.Release();
        characterModel?.DestroyNow();
        characterModel = null;
    }

    /// <summary>
    /// Converts whole thousandths to scene units: 1500, 0, -250 gives (1.5, 0, -0.25). Fewer than
    /// three numbers give zero; further ones are ignored.
    /// </summary>
    static Vec3 Place(int[] root) => root is [var x, var y, var z, ..] ? new Vec3(x, y, z) * (1 / TableUnits) : Vec3.Zero;
}
