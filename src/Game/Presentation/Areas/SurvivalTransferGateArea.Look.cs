using System;
using Engine.Motion;
using Engine.Visuals;

namespace DravGame;

// Shows the portal with its sign, the ring above it while it is closed, and the progress of a player who waits in it.
public sealed partial class SurvivalTransferGateArea
{
    const int TransferFinish = 10000042, EnterTip = 406;

    /// <summary>Number of letters in a row of the texture for the portal's sign. The texture holds A to Z, then 1 to 9 and 0.</summary>
    const int CellsInRow = 6;

    /// <summary>Half the width of a letter on the portal's sign, in units.</summary>
    const float HalfLetter = 0.35f;

    static readonly Texture letters = LetterSheet.Make("Gate letters", "ABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890", CellsInRow, 64);

    /// <summary>Model of the portal. Hidden once the player has left the starting hall.</summary>
    public SceneObject? Actor;

    public char SignChar = 'A';
    public Colour SignCharColor = Colour.White, SignNumberColor = Colour.White;
    public int SignNumber;

    /// <summary>Distance of each of the two letters from the middle of the portal's sign, in units.</summary>
    public float SignWordInterval;

    HUDAreaCoolDown? hudCd;

    /// <summary>Hint for beginners, highlighted while the player stands in the gate. Null for experienced players.</summary>
    HUDSurvivalTransferGateTip? arrowTip;

    CmtMgr cmtMgr = new();
    CinematicInfo cmtInfo;

    /// <summary>Returns the lower left corner of a letter on the texture for the portal's sign.</summary>
    public static Vec2 GetCharUv(char c) => CellOf(Math.Clamp(c, 'A', 'Z') - 'A');

    public static Vec2 GetNumberUv(int num) => CellOf(Math.Clamp(num, 0, 9) is > 0 and var digit ? digit + 25 : 35);

    static Vec2 CellOf(int cell) => new(cell % CellsInRow / (float)CellsInRow, 1 - (cell / CellsInRow + 1) / (float)CellsInRow);

    public override void OnDestroyed()
    {
        BattleEvents.InBattleSurvivalMainCharacterTeleported.Unregister(OnMainCharacterTeleported);
        BattleEvents.InBattleMainPlayerSwitch.Unregister(OnMainPlayerSwitch);
    }

    /// <summary>Shows the hint over the followed hero only. It is hidden over any hero, since a viewer may have left the hero meanwhile.</summary>
    public void SetCharacterCoolDownHint(Character c, bool visible, float progress) =>
        c.HudComp.HeadUi?.SetCoolDownHint(visible && c.IsMainChar, progress, null);

    public void PlayTransferEffect(Vec3 pos)
    {
        cmtInfo.TargetPos = pos;
        cmtInfo.TargetDir = VInt3.forward.vec3;
        cmtMgr.PlayCMT(TransferFinish, cmtInfo, 0);
    }

    void PrepareLook()
    {
        if (PoolManager.PreLoadSceneObj) CmtMgr.Preload(TransferFinish, 0, 2, 0);
        DrawSign();
    }

    void DrawSign()
    {
        if (Placement.Find("WordRenderer")?.Object.Get<MeshView>() is not { } sign) return;
        var mesh = new MeshBuilder();
        AddLetter(mesh, -SignWordInterval, GetCharUv(SignChar), SignCharColor);
        AddLetter(mesh, SignWordInterval, GetNumberUv(SignNumber), SignNumberColor);
        sign.Mesh = mesh.Finish("Sign");
        sign.OwnMaterial.Texture ??= letters;
    }

    static void AddLetter(MeshBuilder mesh, float middle, Vec2 at, Colour colour)
    {
        int first = mesh.Corners;
        mesh.Colour = colour;
        for (int i = 0; i < 4; i++)
        {
            int right = i & 1, up = i >> 1;
            mesh.Corner(new Vec3(middle + (right * 2 - 1) * HalfLetter, 0, (up * 2 - 1) * HalfLetter), Vec3.Up,
                at + new Vec2(right, up) / CellsInRow);
        }
        mesh.Triangle(first, first + 2, first + 1);
        mesh.Triangle(first + 2, first + 3, first + 1);
    }

    void CreateHud(BattleEngine engine)
    {
        (cmtMgr, cmtInfo) = (new CmtMgr(), default);
        BattleEvents.InBattleSurvivalMainCharacterTeleported.Register(OnMainCharacterTeleported);
        BattleEvents.InBattleMainPlayerSwitch.Register(OnMainPlayerSwitch);
        if (!engine.RunWithScene) return;
        if (MapDataPresentation.Instance.HudMgr is not { } hud)
        {
            MDebug.LogError("HudManager is null!!");
            return;
        }
        hudCd = hud.CreateHudSceneObject("Prefabs/UI/AreaCoolDownHUD.prefab", Placement, null) as HUDAreaCoolDown;
        hudCd?.SetActive(false);
        if (DravNetworkManager.Instance.BattleCountWithinTeachingLimit(false))
            arrowTip = hud.CreateHudSceneObject("Prefabs/UI/HUDSurvivalTransferGateTip.prefab", Placement, null) as HUDSurvivalTransferGateTip;
    }

    void ShowCoolDown(float share)
    {
        hudCd.Live()?.SetActive(true);
        hudCd.Live()?.SetCdProgress(share);
    }

    void ShowOpening()
    {
        hudCd.Live()?.SetActive(false);
        Actor.Live()?.Get<ClipPlayer>()?.Play("Dy_Portal02_Active");
    }

    void ShowEntered()
    {
        BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.Survive_EnterTrans, EnterTip);
        arrowTip.Live()?.SetHighlight(true);
    }

    void ShowLeft(Character leaving)
    {
        SetCharacterCoolDownHint(leaving, false, 0);
        if (leaving.IsMainChar) arrowTip.Live()?.SetHighlight(false);
    }

    void OnMainCharacterTeleported(Character hero, VInt3 place) => ShowPortal(false);

    /// <summary>Shows the portal while the newly followed hero is still in the starting hall.</summary>
    void OnMainPlayerSwitch(int player)
    {
        if (Engine is { MapScript: SurvivalMode rules } match && match.GetPlayerCharacter(player) is { } hero)
            ShowPortal(rules.CheckPosInGentleSquare(hero.Position.vec3));
    }

    void ShowPortal(bool isShown)
    {
        if (Actor.Live() is { } portal) portal.Active = isShown;
    }
}
