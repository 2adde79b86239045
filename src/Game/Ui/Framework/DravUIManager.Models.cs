using System;
using Engine.Content;
using Engine.Visuals;
using Kessbar;
using Pellmar;

namespace DravGame;

// What panels stand on: their root, the camera that shows a hero behind them, and the way back to the lobby.
public sealed partial class DravUIManager
{
    const string Root = "GuiCamera", Model = "Camera_Character", Singletons = "Prefabs/Singleton/";

    const float WidestAngle = 30, ItsAspect = 16f / 9;
    const int LobbyHeroes = 4;

    Placement? uiRoot;
    SceneObject? modelCamera;

    /// <summary>Angle of hero cameras: on any screen the hero has the same share of its width.</summary>
    public static float ModelAngle => WidestAngle * ItsAspect * Screen.Height / Screen.Width;

    /// <summary>Every panel stands below it. The scene's own, else a new one.</summary>
    public Placement? UIRoot => uiRoot = uiRoot.Live() ?? FindRoot(Root);

    /// <summary>Shows the lobby's hero.</summary>
    public SceneObject? ModelCamera => modelCamera = modelCamera.Live() ?? World.Find(Model) ?? CreateModelCamera();

    /// <summary>The account service has pages of its own to open.</summary>
    public bool IsSdkButtonValid => SDK.Instance.GetPlatformId() is "zolv" or "zendra";

    static UI3DCameraController? Display => UI3DCameraController.Instance;

    /// <summary>The entrance screen brings one of its own.</summary>
    public void InitEntranceUIRoot() => uiRoot = uiRoot.Live() ?? FindRoot("GuiCamera_Entrance");

    /// <param name="characterID">Below 0 hides the hero; 0 takes one of the first heroes by chance.</param>
    /// <param name="isNeedReset">The camera goes to that place first.</param>
    public void CreateUIModel(int characterID, Vec3 camPosition, Vec3 camRotation, bool isNeedReset, int skinID = 0, bool playAnim = true)
    {
        if (characterID < 0)
        {
            if (Display is { } shown) shown.IsEnabled = false;
            SetUIModelCam(camPosition, camRotation);
            Display?.SetCurrentTrans((int)UI3DCameraController.EnCameraTransfer.NoValid);
            ControlModelOnUI(false);
            return;
        }
        if (ModelCamera is null || Display is not { } display)
        {
            MDebug.LogError("create model camera error!");
            return;
        }
        if (isNeedReset && display.CurrentTrans == UI3DCameraController.EnCameraTransfer.NoValid) SetUIModelCam(camPosition, camRotation);
        if (characterID == 0) characterID = AnyHero();
        display.CreateModel(characterID, true, skinID, playAnim);
    }

    public void SetUIModelCam(Vec3 camPosition, Vec3 camRotation)
    {
        if (ModelCamera is not { } camera)
        {
            MDebug.LogError("create model camera error!");
            return;
        }
        camera.Placement.Position = camPosition;
        camera.Placement.Angles = camRotation;
    }

    public void RotateModel(float dis)
    {
        if (modelCamera.Live() is not null) Display?.RotateCharacterModel(dis);
    }

    public void ControlModelCameraVisible(bool isvalid)
    {
        if (ModelCamera?.Get<CameraView>() is { } view) view.IsEnabled = isvalid;
    }

    public void ControlModelOnUI(bool toggle) => Display?.ShowHideUICharacter(toggle);
    public void SetUICameraControllerTrans(int transType) => Display?.SetCurrentTrans(transType);
    public Vec3 GetIntroCharacterCameraPosition(int charId) => Display?.GetIntroCharacterCameraPosition(charId) ?? Vec3.Zero;

    public void DestroyModelOnLoadUI()
    {
        if (modelCamera.Live() is not null) Display?.DestroyUI3DCam();
    }

    public void SwitchToIntroScene(Action? onSwitched = null) => SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() =>
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        Util.CallMethod("IntroUICtrl", "Awake", []);
        onSwitched?.Invoke();
    }, "Intro");

    /// <summary>The player gets a hero to begin with, and keeps it.</summary>
    internal static int AnyHero()
    {
        int hero = Chance.Range(1, LobbyHeroes + 1);
        if (DravNetworkManager.Instance.MainSocketPlayer is { } player) player.heroID = hero;
        return hero;
    }

    static Placement? FindRoot(string template)
    {
        if (World.FindTagged(Root) is { } placed) return placed.Placement;
        if (Store.Load<SceneObject>(Singletons + template) is not { } found) return null;
        SceneObject root = SceneObject.Copy(found);
        root.Name = Root;
        return root.Placement;
    }

    static SceneObject? CreateModelCamera()
    {
        if (TemplateHelper.RMResourcesLoad<SceneObject>($"{Singletons}{Model}.prefab") is not { } template) return null;
        SceneObject camera = SceneObject.Copy(template);
        camera.Name = Model;
        if (camera.Get<CameraView>() is { } view)
        {
            view.IsEnabled = true;
            view.Angle = ModelAngle;
        }
        return camera;
    }
}
