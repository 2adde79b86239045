namespace DravGame;

/// <summary>Area of a house. It hides the characters inside, as grass of the same group does, but does not rustle.</summary>
public sealed class ShelterHouseArea : BaseArea
{
    public int GrassGroupId;

    public override void OnEnter(Character character)
    {
        if (character.grassBuffState is not { } grass) return;
        grass.enableGrassCmt = false;
        grass.EnterGrass(GrassGroupId);
    }

    public override void OnExit(Character character) => character.grassBuffState?.ExitGrass(GrassGroupId);
    public override AreaType GetAreaType() => AreaType.Grass;
}
