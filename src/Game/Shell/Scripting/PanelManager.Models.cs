using DravGame;
using Engine.Visuals;
using Pellmar;

namespace Kessbar;

// Shows hero models on dialogs and on the panel of the best player. A separate camera draws them.
public sealed partial class PanelManager
{
    const string DialogCamera = "Prefabs/Singleton/Camera_Dialog", Shadow = "Prefabs/Shadow Projector_Intro";

    SceneObject? modelCamera;

    /// <summary>The hero model that was added last; null for none.</summary>
    SceneObject? Last => modelCamera.Live()?.Placement.Children is [.., var last] ? last.Object : null;

    /// <summary>Draws the hero models in front of the panels or behind them.</summary>
    public void ToggleModelShow(bool isShow)
    {
        if (modelCamera.Live()?.Get<CameraView>() is not { } camera) return;
        camera.Depth = (Parent?.Object.Get<CameraView>()?.Depth ?? 0) + (isShow ? 1 : -1);
    }

    public void PlayModelAnimOnUI() => Last?.Get<ShowAnimation>()?.SetUp(false);

    /// <param name="skinID">Id of a skin, or of a hero to show in the default skin.</param>
    public void CreateModelOnDialogUI(int skinID, Vec3 camPosition, Vec3 camRotation, bool isFrontUI)
    {
        if (PrepareCamera() is not { } camera) return;
        ClearModelOnDialogUI();
        SceneObject? projector = TemplateHelper.InstantiateAndReset(Shadow, null);
        camera.Placement.Position = camPosition;
        camera.Placement.Angles = camRotation;
        // The shadow projector belongs to the camera, so that it stays above the hero and is destroyed with the models.
        projector?.Placement.SetParent(camera.Placement);
        int hero = SetUpCharacterSkinID(ref skinID);
        Place(CharacterActor.CreateActorShow(hero, true, skinID), Vec3.Zero, camera);
        projector?.Add<sceneLightSettings>();
        if (isFrontUI) ToggleModelShow(true);
        PlayModelAnimOnUI();
    }

    public void CreateModelOnMVPUI(int characterID, Vec3 charPosition, Vec3 camRotation, bool isFrontUI, int skinID)
    {
        if (PrepareCamera() is not { } camera) return;
        camera.Placement.Position = Vec3.Zero;
        camera.Placement.Angles = camRotation;
        Place(CharacterActor.CreateActorShow(characterID, true, skinID), charPosition, camera);
        if (isFrontUI) ToggleModelShow(true);
        PlayModelAnimOnUI();
    }

    /// <summary>Gives the model that was added last the colour of a camp.</summary>
    /// <param name="isOurs">True for the blue of the player's own camp, false for the red of others.</param>
    public void DressModelOnUI(bool isOurs) => Last?.Get<SideColours>()?.Dress(isOurs ? 0 : 1, false);

    public void ClearModelOnDialogUI()
    {
        if (modelCamera.Live() is not { } camera) return;
        for (int i = camera.Placement.Children.Count - 1; i >= 0; i--)
        {
            SceneObject model = camera.Placement.Children[i].Object;
            model.Get<ShowAnimation>()?.Release();
            model.DestroyNow();
        }
    }

    public void DestroyDialogModelOnUI() => modelCamera?.Destroy();

    /// <summary>Returns the hero of a skin. If <paramref name="skinID"/> is a hero's id, it is replaced by that hero's default skin.</summary>
    public static int SetUpCharacterSkinID(ref int skinID)
    {
        if (TableSkinScriptable.Get()?.GetData(skinID) is { } skin) return skin.CharID;
        int hero = skinID;
        if (TableCharacterScriptable.Get()?.GetData(hero) is { } row) skinID = row.OriginalSkinID;
        else MDebug.LogError("Skin ID Error: " + hero);
        return hero;
    }

    /// <summary>Places a hero model so that it faces the camera for hero models, on the layer that only that camera draws.</summary>
    static void Place(SceneObject? model, Vec3 position, SceneObject camera)
    {
        if (model is null) return;
        model.Placement.Position = position;
        model.Placement.Angles = new Vec3(0, camera.Placement.Angles.Y + 180, 0);
        model.Placement.SetLayer(LayerManager.ID.UIModel);
        model.Placement.SetParent(camera.Placement);
    }

    /// <summary>Returns the camera for hero models, creating it if needed, and hides the heroes of the match.</summary>
    SceneObject? PrepareCamera()
    {
        GameObjectHelper.SetVisibleRecursivelyOpt(MapDataPresentation.Instance.RootActor.Live()?.Placement, false);
        modelCamera = modelCamera.Live() ?? TemplateHelper.InstantiateAndReset(DialogCamera, null);
        if (modelCamera?.Get<CameraView>() is { } view)
        {
            view.IsEnabled = true;
            view.Angle = DravUIManager.ModelAngle;
        }
        return modelCamera;
    }
}
