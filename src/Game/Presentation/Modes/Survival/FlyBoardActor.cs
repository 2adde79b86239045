/*
 * Spawns a board's model and copies the board's position to it each frame; nothing flows back to
 * the board.
 */
using Pellmar;

namespace DravGame;

/// <summary>The model of a flying board.</summary>
public sealed class FlyBoardActor : SceneComponent
{
    const string Model = "ArtScenes/RarIdedevivAde_Art/Gm_RarIdedevivAde_Stair/InGame/Gm_RarIdedevivAde_Stair02.prefab";

    /// <summary>
    /// Set only by createFlyBoradActor; while it is null, OnFrame leaves the object in place.
    /// </summary>
    FlyBoard? realBody;

    public static SceneObject? createFlyBoradActor(FlyBoard board)
    {
        if (TemplateHelper.InstantiateAndReset(Model, null) is not { } model) return null;
        model.Name = "flyBorad";
        model.Add<FlyBoardActor>().realBody = board;
        return model;
    }

    public override void OnFrame()
    {
        if (realBody is not null) Placement.Position = realBody.Pos.vec3;
    }
}
