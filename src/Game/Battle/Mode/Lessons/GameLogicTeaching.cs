using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>The steps of the lesson that a map holds. It stands on the object "Map".</summary>
public sealed class NoviceTeachingModeConfig : SceneComponent
{
    /// <summary>Each object directly below it holds one step or more. One that is switched off is left out.</summary>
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

/// <summary>Takes the player through the steps of a lesson, one after another. Steps that are done at once share a frame.</summary>
public sealed class GameLogicTeaching : GameLogicBase
{
    /// <summary>With the number of finished steps.</summary>
    public event Action<int>? OnFinishStep;

    /// <summary>With the last one.</summary>
    public event Action? OnFinished;

    NoviceTeachingModeConfig? config;
    BaseActionNode? current;

    public int MaxStep { get; set; }

    /// <summary>Steps that are done.</summary>
    public int CurrentStep { get; private set; }

    public bool IsFinished => CurrentStep >= MaxStep;

    /// <summary>The object of the step that is on, or awaited.</summary>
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

    /// <summary>A step that fails is left out: the lesson goes on.</summary>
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
