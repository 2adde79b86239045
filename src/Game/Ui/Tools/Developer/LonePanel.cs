using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows a single panel of the HUD, and repeats the example events that its class lists in <see cref="BattlePanel.Rehearsal"/>.</summary>
public sealed class LonePanel : SceneComponent
{
    const float Interval = 2;

    Action[] rehearsal = [];
    string panelName = "";
    float waited;
    int next;

    /// <summary>The panel of the HUD that is shown alone; null until the HUD is built.</summary>
    public SceneObject? Panel { get; private set; }

    /// <param name="panel">Name of the panel's template, or of any other object in the HUD.</param>
    public static LonePanel Show(string panel)
    {
        var stage = new SceneObject("Lone panel") { KeptAcrossScenes = true }.Add<LonePanel>();
        stage.panelName = panel;
        return stage;
    }

    public override void OnFrame()
    {
        if (Panel is null)
        {
            if (DravUIManager.Instance.m_BattleMainUI.Live() is { Joysticks: not null } hud) Find(hud);
            return;
        }
        waited += Clock.FrameTime;
        if (waited >= Interval) Play();
    }

    /// <summary>Plays the next of the panel's example events.</summary>
    public void Play()
    {
        waited = 0;
        if (rehearsal.Length > 0) rehearsal[next++ % rehearsal.Length]();
    }

    void Find(MainUI hud)
    {
        Panel = Below(hud.Placement) ?? Make(hud);
        if (Panel is null)
        {
            MDebug.LogError($"There is no panel {panelName}. There are: {string.Join(", ", Lines.Select(NameOf).Distinct().Order())}");
            Object.Destroy();
            return;
        }
        for (var at = Panel.Placement; at != hud.Placement; at = at.Parent!)
            foreach (var sibling in at.Parent!.Children) sibling.Object.Active = sibling == at;
        rehearsal = Panel.Below<BattlePanel>()?.Rehearsal ?? [];
        if (rehearsal.Length > 0) Play();
    }

    SceneObject? Below(Placement at) => at.Object.Name.Equals(panelName, StringComparison.OrdinalIgnoreCase) ? at.Object
        : at.Children.Select(Below).FirstOrDefault(static found => found is not null);

    /// <summary>Creates a panel of the HUD that the current match does not have; null if no panel has that name.</summary>
    SceneObject? Make(MainUI hud)
    {
        if (Lines.FirstOrDefault(line => NameOf(line).Equals(panelName, StringComparison.OrdinalIgnoreCase)) is not { } line) return null;
        SceneObject? panel = hud.LoadPrefabPanel(line.Template, line.Place(hud), true);
        if (line.AboveSticks is { } position && panel?.Placement is RectPlacement rect) rect.AnchoredPosition3D = position;
        return panel;
    }

    static IEnumerable<BattlePanelLine> Lines => [.. BattlePanels.Always, .. BattlePanels.Played, .. BattlePanels.OfMode];

    static string NameOf(BattlePanelLine line) => Path.GetFileNameWithoutExtension(line.Template);
}
