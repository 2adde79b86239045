using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>Tells new players in up to three lines what a map is about.</summary>
public sealed class Ceremony_MapTeach : CeremonyItemCtrl
{
    const int Lines = 3;

    public ClipPlayer? Anim;

    /// <summary>Name of the animation that shows the text about the map.</summary>
    public string anim_name_start = "";
    /// <summary>Name of the animation that hides the text about the map.</summary>
    public string anim_name_end = "";

    public override void OnCreated() => Anim ??= Object.Get<ClipPlayer>();

    public override CeremonyRetFlag PlayStart(BattleProcess.CeremonyCfgItem cfg, SceneObject go)
    {
        if (!DravNetworkManager.Instance.BattleCountWithinTeachingLimit(true))
        {
            if (cfg.UiRoot.Live() is { } item) item.Active = false;
            Object.Active = false;
            return CeremonyRetFlag.Cover;
        }
        if (BattleEngine.Current?.MapConfig?.ModeTeachID is not { Length: > 0 } texts)
        {
            Object.Active = false;
            return CeremonyRetFlag.Cover;
        }
        for (int i = 0; i < Lines; i++)
        {
            if (Placement.Find("desc_" + i)?.Object.Get<Text>() is not { } line) continue;
            line.Content = i < texts.Length ? StringMgr.GetStrByID(eStringTypeEnum.Map, texts[i]) : "";
            line.Object.Active = line.Content != "";
        }
        if (Placement.Parent is { } parent) parent.Object.Active = true;
        Object.Active = true;
        Anim?.Play(anim_name_start);
        return CeremonyRetFlag.Cover;
    }

    /// <summary>Hides the text about the map with its animation, if there is one.</summary>
    public override CeremonyRetFlag PlayEnd()
    {
        if (Anim is null) return CeremonyRetFlag.Def;
        Anim.Play(anim_name_end);
        return CeremonyRetFlag.Cover;
    }

    public void TestPlayEndEffect() => PlayEnd();
}
