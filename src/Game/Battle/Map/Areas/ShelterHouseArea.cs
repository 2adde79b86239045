namespace DravGame;

/// <summary>Area of a house, which hides characters like grass of its group, but does not rustle.</summary>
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
