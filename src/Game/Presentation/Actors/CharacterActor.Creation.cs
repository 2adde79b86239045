using DravGame.Framework;
using Pellmar;

namespace DravGame;

public partial class CharacterActor
{
    const int ShowRoomHeroes = 7;

    /// <summary>Fills the pools with a hero's models and the cues for birth, revival and death.</summary>
    public static void Preload(int characterID, int poolCount, int skinID)
    {
        if (!PoolManager.PreLoadCharacterActor || TableCharacterScriptable.Get()?.GetData(characterID) is not { } row) return;
        if (TableSkinScriptable.Get()?.GetData(skinID > 0 ? skinID : row.OriginalSkinID) is not { } skin) return;
        PoolManager.Instance.CreatePool(skin.Model, StandInFor(skin.Model), poolCount, 0, MapDataPresentation.Instance.RootActor.Live());
        CmtMgr.Preload(skin.BirthCmt, skinID, poolCount, 0);
        CmtMgr.Preload(skin.RebirthCmt, skinID, poolCount, 0);
        CmtMgr.Preload(skin.DeadCmt, skinID, poolCount, 0);
    }

    /// <summary>Creates the model that a skin has in matches.</summary>
    public static CharacterActor? CreateActor(int characterID, TableSkin? skinInfo)
    {
        if (skinInfo is null) return null;
        string script = TableCharacterScriptable.Get()?.GetData(characterID)?.CharacterScript ?? "";
        return CreateActor(characterID, skinInfo.Model, skinInfo.IngameModelScale.ToFloat, script);
    }

    public static CharacterActor? CreateActor(int characterID, string modelName, float scale, string script)
    {
        CharacterActor? actor = script switch
        {
            "EVE" => Spawn<EVEActor>(modelName),
            "Barrel" => Spawn<BarrelActor>(modelName),
            _ => Spawn<CharacterActor>(modelName),
        };
        if (actor is not null) actor.Placement.LocalScale = Vec3.One * scale;
        return actor;
    }

    /// <summary>Creates a hero's model for panels. It belongs to no character and to no pool.</summary>
    /// <param name="isAtEnd">Whether to use the model for the end of a match.</param>
    public static SceneObject? CreateActorShow(int characterId, bool isAtEnd, int skinID)
    {
        if (characterId < 1) characterId = Chance.Range(1, ShowRoomHeroes + 1);
        string model = GameConst.DefaultActorModel;
        float scale = 1;
        if (TableCharacterScriptable.Get()?.GetData(characterId) is { } row
            && TableSkinScriptable.Get()?.GetData(skinID < 1 ? row.OriginalSkinID : skinID) is { } skin)
        {
            model = isAtEnd ? skin.FinishModel : skin.ShowModel;
            scale = skin.ShowModelScale.ToFloat;
            if (string.IsNullOrEmpty(model)) MDebug.LogError("Name error! ID : " + characterId);
        }
        var shown = string.IsNullOrEmpty(model) ? null : TemplateHelper.InstantiateAndReset(model, DravUIManager.Instance.UIRoot.Live());
        if (shown is null) MDebug.LogError($"CreateActorShow error! ID : {characterId} Name : {model}");
        else
        {
            shown.Placement.LocalScale = Vec3.One * scale;
            LetShow(shown);
        }
        return shown;
    }

    /// <summary>Gives a model on a panel the usual animations if it has none of its own. Most of these models are the same as in the match.</summary>
    static void LetShow(SceneObject model)
    {
        if (model.Get<ShowAnimation>() is not null || RM.Instance.GetResource<SceneObject>(GameConst.ShownModel)?.Get<ShowAnimation>() is not { } usual) return;
        ShowAnimation shown = model.Add<ShowAnimation>();
        (shown.CmtPrefabs, shown.animatorControllers) = (usual.CmtPrefabs, usual.animatorControllers);
    }

    /// <summary>Returns the default model for a hero whose own does not exist yet, so that the hero can be played, else null.</summary>
    static SceneObject? StandInFor(string model) =>
        PoolManager.Instance.GetPool(model) is null && RM.Instance.GetResource<SceneObject>(model) is null
            ? RM.Instance.GetResource<SceneObject>(GameConst.DefaultActorModel) : null;

    static T? Spawn<T>(string model) where T : CharacterActor, new() =>
        PoolManager.Instance.Create<T>(model, StandInFor(model), Vec3.Zero, Quat.Identity, MapDataPresentation.Instance.RootActor.Live());
}
