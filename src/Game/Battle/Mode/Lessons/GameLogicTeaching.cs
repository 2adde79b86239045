using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>The steps of a map's lesson. Belongs on the object "Map".</summary>
public sealed class NoviceTeachingModeConfig : SceneComponent
{
    /// <summary>Parent of the scene objects that hold the lesson's steps. Objects that are switched off are skipped.</summary>
    public SceneObject? ActionListRoot;

    [NotSaved] public List<BaseActionNode> ActionNodes = [];

    public void Init()
    {
        ActionNodes.Clear();
        if (ActionListRoot.Live() is not { } root) return;
        foreach (Placement step in root.Placement.Children)
            if (step.Object.Active) ActionNodes.AddRange(step.Object.All<BaseActionNode>());
    }
}

/// <summary>Leads the player through the steps of a lesson, one after another. Steps that are done at once share a frame.</summary>
public sealed class GameLogicTeaching : GameLogicBase
{
    /// <summary>Raised after each lesson step, with the number of finished steps.</summary>
    public event Action<int>? OnFinishStep;

    /// <summary>Raised after the last step of the lesson.</summary>
    public event Action? OnFinished;

    NoviceTeachingModeConfig? config;
    BaseActionNode? current;

    public int MaxStep { get; set; }

    /// <summary>Number of finished steps of the lesson.</summary>
    public int CurrentStep { get; private set; }

    public bool IsFinished => CurrentStep >= MaxStep;

    /// <summary>Scene object of the lesson step that is running or waiting to begin; null when the lesson is finished.</summary>
    public SceneObject? Current => IsFinished ? null : config?.ActionNodes[CurrentStep].Live()?.Object;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        config = engine.Scene.MapData?.Object.Get<NoviceTeachingModeConfig>();
        if (config is null)
        {
            MDebug.LogError("缺少教学相关配置！");
            return;
        }
        config.Init();
        foreach (BaseActionNode node in config.ActionNodes) node.IsEnabled = false;
        MaxStep = config.ActionNodes.Count;
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        base.OnUpdate(dt);
        while (!IsFinished && IsDone(config!.ActionNodes[CurrentStep], dt))
        {
            End();
            CurrentStep++;
            OnFinishStep?.Invoke(CurrentStep);
            if (IsFinished) OnFinished?.Invoke();
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        End();
    }

    /// <summary>Runs a lesson step and returns whether it is done. A step that throws an exception is skipped, so that the lesson goes on.</summary>
    bool IsDone(BaseActionNode node, VFixedPoint dt)
    {
        try
        {
            if (current is null)
            {
                if (!node.CheckCondition()) return false;
                current = node;
                node.IsEnabled = true;
                node.OnEnter();
            }
            return node.Tick(dt);
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
            return true;
        }
    }

    void End()
    {
        if (current is not { } node) return;
        current = null;
        node.IsEnabled = false;
        node.OnExit();
    }
}
