using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Shows below the clock how far the cargo is captured. A sign on the progress bar moves to the side that captures the cargo. The picture of the sign tells
/// which sides have heroes at the cargo.
/// </summary>
public sealed class HourGlassOccupyPanel : TwoCampPanel
{
    /// <summary>
    /// Pictures of the sign that moves along the capture bar, by the camps (<see cref="CampType"/>) that have heroes at the cargo. Camp1 stands for the
    /// player's own camp.
    /// </summary>
    public Sprite?[] CursorSprites = [];

    public Image Cursor = null!, BlueProgress = null!, RedProgress = null!;
    public Text BlueProgressText = null!, RedProgressText = null!;
    public RectPlacement BlueSlash = null!, RedSlash = null!;

    [Saved] float blueWidthMax = 100, redWidthMax = 100;

    bool isEnabled = true;
    CampType occupyCamp;

    /// <summary>
    /// Capture progress of the cargo that the panel shows, from -1 to 1. It begins with 3, so that the first real progress always counts as a change.
    /// </summary>
    VFixedPoint occupyProgress = VFixedPoint.Create(3);

    public override Action[] Rehearsal =>
    [
        () =>
        {
            SetOccupyProgress(VFixedPoint.Half);
            SetCursorSprite(CampType.Camp1);
        },
        () =>
        {
            SetOccupyProgress(-VFixedPoint.One);
            SetCursorSprite(CampType.Both);
        },
    ];

    protected override int ExtraTimeText => 2507;

    protected override bool HearsWhileHidden => false;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.TeamBattleOccupyScoreChange, (_, _, _) => UpdateUi(Match) },
        { BattleEvents.EnterOverTime, AnnounceExtraTime },
    };

    public override void OnFrame()
    {
        if (Match is { State: BattleEngine.EState.Running or BattleEngine.EState.End }) UpdateUi(Match);
    }

    public void UpdateUi(BattleEngine? engine)
    {
        if (engine?.MapScript is not HourGlassOccupyMode mode) return;
        OvertimeRoot.Active = mode.mMatchStage == MatchStage.Overtime;
        SetCursorSprite(SeenBy(mode.GetMyCamp(), mode.GetOccupyCamp()));
        SetOccupyProgress(mode.GetOccupyProgress());
        ShowLead(mode);
    }

    /// <param name="progress">How far the cargo is captured, from 1, all by the player's side, to -1, all by the enemy.</param>
    public void SetOccupyProgress(VFixedPoint progress)
    {
        if (progress == occupyProgress) return;
        occupyProgress = progress;
        float blue = Math.Max(0, progress.ToFloat), red = Math.Max(0, -progress.ToFloat);
        SetSide(BlueProgress, BlueSlash, blueWidthMax * blue, -1);
        SetSide(RedProgress, RedSlash, redWidthMax * red, 1);
        (BlueProgressText.Content, RedProgressText.Content) = (Percent(blue), Percent(red));
        Cursor.Placement.LocalPosition = Cursor.Placement.LocalPosition with { X = redWidthMax * red - blueWidthMax * blue };
    }

    public void SetCursorSprite(CampType camp)
    {
        if (camp == occupyCamp) return;
        occupyCamp = camp;
        Cursor.Sprite = CursorSprites[(int)camp];
    }

    /// <summary>Shows or hides all parts of the panel about the cargo.</summary>
    public void SetEnable(bool enable)
    {
        if (enable == isEnabled) return;
        isEnabled = enable;
        foreach (Placement part in Placement.Children) part.Object.Active = enable;
    }

    static string Percent(float share) => share > 0 ? Percents[Math.Min(100, (int)MathF.Round(share * 100 + 0.05f))] : "";

    /// <summary>Converts a camp to the player's view, in which the player's own camp is the first.</summary>
    static CampType SeenBy(CampType mine, CampType camp) =>
        mine == CampType.Camp1 || camp is CampType.None or CampType.Both ? camp : camp == CampType.Camp1 ? CampType.Camp2 : CampType.Camp1;
}
