/*
 * Runs the tower's clips as a state machine in which each state has one clip. Opening, closing and
 * attacking start only through PlayAnim, called from outside, and OnLateFrame moves on to a
 * resting or moving state once their clips end. Life and movement arrive as parameters instead.
 */
namespace DravGame;

/// <summary>Animates the guard tower, which rests until a player holds the area around it.</summary>
public sealed class CacLightTower : CacAnimation
{
    public enum AnimEnum { InactiveIdle, InactiveToActive, ActiveIdle, ActiveToInactive, Move, Attack, Die, Num }

    static readonly string[] clips = ["InactiveIdle", "InactiveToActive", "ActiveIdle", "ActiveToInactive", "Move", "Skill_01", "Die"];

    AnimEnum state;
    bool isMove;

    public override void OnCreated()
    {
        base.OnCreated();
        // The default state is InactiveIdle, which PlayAnim would skip as already playing; Num
        // lets the first clip start.
        state = AnimEnum.Num;
        PlayAnim(AnimEnum.InactiveIdle);
    }

    public void PlayAnim(AnimEnum next)
    {
        if (next == state || next >= AnimEnum.Num) return;
        Play(clips[(int)next]);
        state = next;
    }

    public override void OnLateFrame()
    {
        if (state == AnimEnum.Num || IsPlaying(clips[(int)state])) return;
        if (state == AnimEnum.InactiveToActive) PlayAnim(AnimEnum.ActiveIdle);
        else if (state == AnimEnum.ActiveToInactive) PlayAnim(AnimEnum.InactiveIdle);
        else if (state == AnimEnum.Attack) PlayAnim(isMove ? AnimEnum.Move : AnimEnum.ActiveIdle);
    }

    protected override void ApplyBoolParam(int param, bool value)
    {
        if (param == (int)ANIM_PARAM.IsAlive) PlayAnim(value ? AnimEnum.InactiveIdle : AnimEnum.Die);
        if (param != (int)ANIM_PARAM.IsMove) return;
        // Remembered in every state, so that a tower which starts or stops moving during an attack
        // continues correctly afterwards.
        isMove = value;
        if (value && state == AnimEnum.ActiveIdle) PlayAnim(AnimEnum.Move);
        else if (!value && state == AnimEnum.Move) PlayAnim(AnimEnum.ActiveIdle);
    }

    protected override void ApplyTriggerParam(int param) { }
}
