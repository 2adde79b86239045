using Pellmar;

namespace DravGame;

/// <summary>The model of the cargo that the camps fight for. It only shows the state of the match, whose rules do not depend on it.</summary>
public sealed partial class DotActor : SceneComponent
{
    /// <summary>Folder with the templates of the cargo's model and effects.</summary>
    public string ArtDir = "ArtScenes/RarIdedevivAde_Art/Energybarrel01/InGame/";

    public string DotActorModel = "Gm_Energybarrel01";

    /// <summary>Template of the effect where the cargo lies.</summary>
    public string FallLightEff = "Eff_Gm_Energybarrel00";

    /// <summary>Template of the effect where the cargo will land.</summary>
    public string FallCircleEff = "Eff_Gm_Energybarrel02";

    /// <summary>Template of the effect when the cargo is taken.</summary>
    public string InitEff = "Eff_Gm_Energybarrel01";

    OccupyDot? fatherDot;
    SceneObject? disapperEff, landEff, lightEff;

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.HourGlassFinish, GiveBackAudio },
        { BattleEvents.OccupyDotDisapper, OnOccupyDotDisapper },
        { BattleEvents.CampChangeInArea, () => PlayCapture(BattleEngine.Current?.GetFocusedCharacter()) },
        { BattleEvents.InBattleMainPlayerSwitch, player => PlayCapture(BattleEngine.Current?.GetPlayerCharacter(player)) },
        { BattleEvents.NewOccupyDotReset, OnNewOccupyDotReset },
        { BattleEvents.TeamBattleOccupyScoreChange, (_, _, camp) => PlayScore(camp) },
    };

    public override void OnEnabled()
    {
        if (fatherDot is not null) Heard.Register();
    }

    public override void OnDisabled() => Heard.Unregister();

    /// <summary>Creates the cargo's model and its effects. Called when the match begins.</summary>
    public SceneObject? CreateDotActor(OccupyDot fatherDot)
    {
        SceneObject? model = Make(DotActorModel, Placement);
        if (model is not null) model.Name = "Dotdot";
        Placement.Position = fatherDot.Pos.vec3;
        this.fatherDot = fatherDot;
        (lightEff, landEff) = (Make(FallLightEff, null), Make(FallCircleEff, null));
        UpdateEffPos();
        if (IsOn) Heard.Register();
        return model;
    }

    public override void OnFrame()
    {
        if (fatherDot is null) return;
        Placement.Position = fatherDot.Pos.vec3;
        Show(landEff, fatherDot.FallState == DotState.Falling);
        Show(lightEff, fatherDot.FallState == DotState.Falled);
        PlayFall(fatherDot.FallState);
    }

    void OnNewOccupyDotReset()
    {
        isaudioFalling = false;
        StopAudio();
        UpdateEffPos();
    }

    void OnOccupyDotDisapper()
    {
        disapperEff.Live()?.Destroy();
        disapperEff = Make(InitEff, null);
        if (disapperEff is not null) disapperEff.Placement.Position = Placement.Position;
        isaudioFalling = false;
        PlayAudio(InitSound, false);
    }

    void UpdateEffPos()
    {
        if (fatherDot is null) return;
        if (lightEff.Live() is { } light) light.Placement.Position = fatherDot.DesPos.vec3;
        if (landEff.Live() is { } circle) circle.Placement.Position = fatherDot.DesPos.vec3;
    }

    SceneObject? Make(string name, Placement? parent) => TemplateHelper.InstantiateAndReset(ArtDir + name + ".prefab", parent);

    static void Show(SceneObject? effect, bool isShown)
    {
        if (effect.Live() is { } there && there.Active != isShown) there.Active = isShown;
    }
}
