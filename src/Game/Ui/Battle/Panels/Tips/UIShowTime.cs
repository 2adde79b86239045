/*
 * Reuses one panel for each announcement: a MainPlayerTriggerShowTime event makes Show fill and
 * activate it, and OnFrame adds up frame time until it deactivates the panel again. There is no
 * queue, so a new feat replaces the one on screen.
 */
using System;
using ClientDataBase;
using Engine.Ui;

namespace DravGame;

/// <summary>Praises a feat of the player in the match with a text and an icon.</summary>
public sealed class UIShowTime : BattlePanel
{
    /// <summary>Seconds for which a feat of the player is announced.</summary>
    public float duration = 3;

    public Text description = null!;
    public Image icon = null!;

    float timer;

    protected override EventHandlers Heard => field ??= new(this) { { BattleEvents.MainPlayerTriggerShowTime, (row, _) => Show(row) } };

    public override Action[] Rehearsal => [() => Show(new TableShowtime { DescriptionID = 1, Icon = "Icon_Star" })];

    public static UIShowTime? Create()
    {
        var notice = Hud?.LoadPrefabPanel<UIShowTime>(GameConst.UIShowTime, Hud.RootShowTime, true);
        if (notice is not null) notice.Object.Active = false;
        return notice;
    }

    public override void OnCreated()
    {
        base.OnCreated();
        Object.Active = false;
    }

    public override void OnFrame()
    {
        timer += Clock.FrameTime;
        if (timer >= duration) Object.Active = false;
    }

    void Show(TableShowtime? row)
    {
        // A null row leaves a running announcement and its timer untouched.
        if (row is null)
        {
            MDebug.LogError("Displaying a null showtime entry.");
            return;
        }
        Object.Active = true;
        var texts = ClientDataBaseManager.Get().GetOrCreateTable("StringShowtime") as TableStringScriptable;
        // If the table or its entry is missing, the raw id is shown instead, such as "Description
        // ID: 1".
        description.Content = texts?.GetData(row.DescriptionID) is { } text ? StringMgr.GetContentByLanguage(text) : "Description ID: " + row.DescriptionID;
        icon.Sprite = DravUIUtility.GetSpriteFromSheet(row.Icon);
        // Restarts the full time: with a duration of 3, a second feat after 2 seconds keeps the
        // panel up until second 5.
        timer = 0;
    }
}
