using DravGame.Framework;

namespace DravGame;

/// <summary>Shows a new player first how to walk, then how to aim, until the player has done both.</summary>
public sealed class ProcessBeginnerGuide : GameProcess
{
    enum GuideStep { None, StepMove, StepAim }

    const string PrefabBeginnerGuidePath = "Prefabs/UI/Canvas-Teach.prefab";

    BeginnerGuidePanel? beginnerGuidePanel;
    BattleEngine? battleEngine;
    GuideStep step;

    public override void OnInit()
    {
        base.OnInit();
        battleEngine = BattleEngine.Current;
        beginnerGuidePanel = DravUIManager.Instance.m_BattleMainUI.Live()?.LoadBeside(PrefabBeginnerGuidePath)?.Get<BeginnerGuidePanel>();
    }

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (battleEngine?.GetFocusedCharacter() is { } hero) Go(hero);
        if (battleEngine is not { State: not (BattleEngine.EState.End or BattleEngine.EState.Stop) }) Exit();
    }

    public override void OnExit()
    {
        base.OnExit();
        Destory();
    }

    public void ShowMoveGuide() => Show(GuideStep.StepMove);
    public void ShowAimGuide() => Show(GuideStep.StepAim);

    public void Destory()
    {
        beginnerGuidePanel.Live()?.Object.Destroy();
        beginnerGuidePanel = null;
    }

    void Go(Character hero)
    {
        if (step == GuideStep.None) ShowMoveGuide();
        else if (step == GuideStep.StepAim && hero.IsAiming) Exit();
        else if (step == GuideStep.StepMove && hero.MoveComp.IsWalking) ShowAimGuide();
    }

    void Show(GuideStep next)
    {
        step = next;
        if (beginnerGuidePanel.Live() is not { } panel) return;
        panel.guideMove?.Object.Active = next == GuideStep.StepMove;
        panel.guideFire?.Object.Active = next == GuideStep.StepAim;
    }
}
