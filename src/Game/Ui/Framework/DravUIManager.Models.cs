using System;
using Engine.Content;
using Engine.Visuals;
using Kessbar;
using Pellmar;

namespace DravGame;

// Creates the root of all panels and the camera that shows a hero behind them, and returns to the lobby.
public sealed partial class DravUIManager
{
    const string Root = "GuiCamera", Model = "Camera_Character", Singletons = "Prefabs/Singleton/";

    const float WidestAngle = 30, ItsAspect = 16f / 9;
    const int LobbyHeroes = 4;

    Placement? uiRoot;
    SceneObject? modelCamera;

    /// <summary>
    /// Vertical field of view of hero cameras, in degrees. It is smaller on wide screens, so that a hero always covers the same share of the width.
    /// </summary>
    public static float ModelAngle => WidestAngle * ItsAspect * Screen.Height / Screen.Width;

    /// <summary>Parent of all panels: the scene's own root if it has one, else a new one.</summary>
    public Placement? UIRoot => uiRoot = uiRoot.Live() ?? FindRoot(Root);

    /// <summary>The camera that shows the lobby's hero. Null when its template is missing.</summary>
    public SceneObject? ModelCamera => modelCamera = modelCamera.Live() ?? World.Find(Model) ?? CreateModelCamera();

    /// <summary>Whether the account service has help pages to open.</summary>
    public bool IsSdkButtonValid() => SDK.Instance.GetPlatformId() is "zolv" or "zendra";

    static UI3DCameraController? Display => UI3DCameraController.Instance;

    /// <summary>Takes the root for all panels from the entrance screen, unless there is one already.</summary>
    public void InitEntranceUIRoot() => uiRoot = uiRoot.Live() ?? FindRoot("GuiCamera_Entrance");

    /// <param name="characterID">Id of the hero to show. Below 0 hides the hero; 0 chooses one of the first heroes at random.</param>
    /// <param name="isNeedReset">Whether to place the camera at the given position and rotation first.</param>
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

    /// <summary>Turns the visible model by an angle in degrees: that of a skin shown in place of the hero, or else the hero's.</summary>
    public void RotateModel(float dis)
    {
        if (UICreateSKinModel.Instance is { } skin) skin.Rotate(dis);
        else if (modelCamera.Live() is not null) Display?.RotateCharacterModel(dis);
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

    /// <summary>Chooses a random hero with an id from 1 to <see cref="LobbyHeroes"/>, and stores it as the player's hero.</summary>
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
