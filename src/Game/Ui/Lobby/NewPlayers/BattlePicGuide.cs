using System;
using System.Collections.Generic;
using Engine.Ui;
using Wendar;

namespace DravGame;

/// <summary>A guide with a picture on each page. The button on its last page closes it.</summary>
public sealed class BattlePicGuide : SceneComponent
{
    public int picCount = 3;

    /// <summary>Parent of the guide's page marks, one for each page.</summary>
    public SceneObject? grid;

    /// <summary>Highlights the mark of the guide's open page.</summary>
    public RectPlacement? white_node;
    public Vec2 node_offset = new(10, -10);
    public SceneObject btn_left = null!, btn_right = null!, btn_ok = null!;
    public Text text_title = null!, text_des = null!;
    public UIGuideTween? tweenCtrl;

    [NotSaved] public Action? OnGuidEnd;

    /// <summary>Title of each page of the guide.</summary>
    public List<string> titles = [];
    /// <summary>Description on each page of the guide.</summary>
    public List<string> deses = [];

    /// <summary>Number of the guide's open page, from 1.</summary>
    [NotSaved] public int curPicIndex = 1;

    public override void OnCreated()
    {
        btn_ok.Get<Button>()!.OnClick.Add(Close);
        btn_left.Get<Button>()!.OnClick.Add(() => Turn(forward: false));
        btn_right.Get<Button>()!.OnClick.Add(() => Turn(forward: true));
        SoundAdaptor.LetKeysClick(Object);
    }

    public override void OnEnabled()
    {
        curPicIndex = 1;
        Refresh();
    }

    void Turn(bool forward)
    {
        curPicIndex += forward ? 1 : -1;
        tweenCtrl.Live()?.SetDirection(forward);
        Refresh();
    }

    void Refresh()
    {
        btn_left.Active = curPicIndex > 1;
        btn_right.Active = curPicIndex < picCount;
        btn_ok.Active = curPicIndex == picCount;
        if (white_node is not null && grid.Live()?.Placement.Find("Image_Page0" + curPicIndex) is { } page)
        {
            white_node.SetParent(page);
            white_node.AnchoredPosition = node_offset;
        }
        text_title.Content = PageOf(titles);
        text_des.Content = PageOf(deses);
    }

    string PageOf(List<string> texts) => curPicIndex <= texts.Count ? texts[curPicIndex - 1] : "";

    void Close()
    {
        OnGuidEnd?.Invoke();
        Object.Active = false;
    }
}
