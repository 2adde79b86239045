using Engine.Motion;
using Engine.Visuals;

namespace DravGame;

/// <summary>A ring under a hero of the growth mode that shows the hero's level. Appears, turns, and returns to its pool after it has been hidden.</summary>
public sealed class CharacterIOSPHalo : PoolCtrl
{
    /// <summary>The animation clips of the ring under a hero, which have these names in the ring's template.</summary>
    public enum AnimType { Show, Loop, Hide, Num }

    static readonly string[] clips = ["Show", "Loop", "Hide"];

    static readonly Colour[] tints =
    [
        new(1, 1, 1, 0.5019608f), new(0.039215688f, 0.5294118f, 0, 0.5019608f), new(0, 0.8323699f, 0.5019608f, 1),
        new(0.57254905f, 0, 0.69803923f, 0.5019608f), new(0.8156863f, 0.69411767f, 0, 0.5019608f),
    ];

    /// <summary>The part of the ring under a hero that has the colour of the hero's level.</summary>
    public MeshView? Mesh;

    ClipPlayer? animation;
    AnimType playing = AnimType.Num;

    public override void OnCreated() => animation = Object.Get<ClipPlayer>();

    /// <summary>Plays a clip of the ring under a hero. Does nothing if the ring's template lacks it.</summary>
    public void PlayAnim(AnimType animType)
    {
        if (animation?.Play(clips[(int)animType]) == true) playing = animType;
    }

    /// <summary>Scales the ring under a hero along the ground.</summary>
    public void SetScale(float scale) => Placement.LocalScale = new Vec3(scale, 1, scale);

    /// <summary>Colours the ring under a hero by the index of a tint. An index without a tint, such as -1, changes nothing.</summary>
    public void SetColor(int colorIndex)
    {
        if (Mesh is not null && (uint)colorIndex < (uint)tints.Length) Mesh.Colour = tints[colorIndex];
    }

    /// <summary>Returns the ring under a hero to its pool at once, without its last clip.</summary>
    public void LetGo()
    {
        playing = AnimType.Num;
        Placement.SetParent(MapDataPresentation.Instance.RootHalo.Live()?.Placement);
        Release();
    }

    protected override bool OnUpdate(float deltaTime)
    {
        if (animation is not { HasEnded: true }) return true;
        if (playing == AnimType.Show) PlayAnim(AnimType.Loop);
        else if (playing == AnimType.Hide) LetGo();
        return true;
    }
}
