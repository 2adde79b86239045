using System;
using Engine.Motion;

namespace DravGame;

public sealed partial class FigureMotion
{
    /// <summary>Translates the animator's states and parameters into poses of the body, since the states have no clips.</summary>
    sealed class Animation
    {
        const int BodyLayer = 0, ArmsLayer = 1;

        static readonly int isAim = StateAnimator.Hash(nameof(ANIM_PARAM.IsAim)), isJump = StateAnimator.Hash(nameof(ANIM_PARAM.IsJump)),
            aimVerAngle = StateAnimator.Hash(nameof(ANIM_PARAM.AimVerAngle)), deadType = StateAnimator.Hash(nameof(ANIM_PARAM.DeadType)),
            skillSlot = StateAnimator.Hash(nameof(ANIM_PARAM.SkillSlot));

        static readonly int riseState = StateAnimator.Hash("Rise"), downState = StateAnimator.Hash("Down"), getUpState = StateAnimator.Hash("GetUp"),
            deadState = StateAnimator.Hash("Dead"), shotState = StateAnimator.Hash("Shot"), nextShotState = StateAnimator.Hash("NextShot"),
            castState = StateAnimator.Hash("Cast"), reloadState = StateAnimator.Hash("Reload");

        /// <summary>State in which heroes greet the player in show rooms.</summary>
        static readonly int showState = StateAnimator.Hash("Show");

        /// <summary>State in which heroes react to a click in show rooms.</summary>
        static readonly int clickState = StateAnimator.Hash("Click");

        /// <summary>Size of a figure that appears or is revived, by the progress of that animation; 1 is its usual size.</summary>
        static readonly Curve growing = new((0, 0), (0.35f, 1.14f), (0.6f, 0.95f), (0.8f, 1.02f), (1, 1));
        /// <summary>How far a figure has fallen, from 0 (standing) to 1 (lying), by the seconds since it was knocked down or killed.</summary>
        static readonly Curve falling = new((0, 0), (0.12f, 0.12f), (0.34f, 1), (0.42f, 0.93f), (0.5f, 1));
        /// <summary>Size of a dead figure, by the seconds since its death; 1 is its usual size.</summary>
        static readonly Curve vanishing = new((1.7f, 1), (1.82f, 1.1f), (2.05f, 0));
        /// <summary>Degrees by which a cast lowers the weapon, by the progress of the cast. Negative while the weapon is raised.</summary>
        static readonly Curve throwing = new((0, 0), (0.3f, -95), (0.5f, 35), (1, 0));
        /// <summary>Degrees by which a cast turns the upper body to the side, by the progress of the cast.</summary>
        static readonly Curve turningIn = new((0, 0), (0.3f, 28), (0.5f, -22), (1, 0));
        /// <summary>Degrees by which a clicked figure has turned round, by the progress of that animation.</summary>
        static readonly Curve turningRound = new((0, 0), (0.15f, -20), (0.8f, 370), (1, 360));
        /// <summary>How far the weapon is held in the position for reloading, from 0 to 1, by the progress of the reloading.</summary>
        static readonly Curve refilling = new((0, 0), (0.15f, 1), (0.85f, 1), (1, 0));

        StateAnimator? animator;
        StateInfo lastShot;

        public bool IsShown => animator.Live() is not { Culling: not Culling.Always };
        public bool IsAiming { get; private set; }
        public bool IsInAir { get; private set; }

        /// <summary>True when the figure has fired a shot since the last frame.</summary>
        public bool HasShot { get; private set; }

        /// <summary>Degrees by which the figure aims above the horizontal; negative when it aims below.</summary>
        public float Pitch { get; private set; }

        /// <summary>Degrees by which the current action lowers the hands with the weapon; negative if it raises them.</summary>
        public float Arms { get; private set; }
        /// <summary>Degrees by which the current action turns the upper body to the side.</summary>
        public float Twist { get; private set; }
        /// <summary>Degrees by which the current action tilts the weapon to the side.</summary>
        public float Roll { get; private set; }
        /// <summary>Degrees by which the current action turns the whole figure about its vertical axis.</summary>
        public float Spin { get; private set; }

        /// <summary>How far the current action bends the upper body forward; 1 stands for 14 degrees.</summary>
        public float Crouch { get; private set; }
        /// <summary>How far the figure has fallen, from 0 (standing) to 1 (lying).</summary>
        public float Fall { get; private set; }
        /// <summary>Height to which the current action lifts the figure off the ground, in units.</summary>
        public float Height { get; private set; }
        public float Size { get; private set; } = 1;

        public void Find(SceneObject model) => animator = model.Get<StateAnimator>();

        public void Read()
        {
            if (animator.Live() is not { } from) return;
            IsAiming = from.GetBool(isAim);
            IsInAir = from.GetBool(isJump);
            Pitch = from.GetFloat(aimVerAngle);
            ReadArms(from);
            ReadBody(from, from.Current(BodyLayer));
        }

        void ReadArms(StateAnimator from)
        {
            var state = from.Current(ArmsLayer);
            bool isShot = state.NameHash == shotState || state.NameHash == nextShotState;
            HasShot = isShot && (state.NameHash != lastShot.NameHash || state.NormalisedTime < lastShot.NormalisedTime);
            lastShot = isShot ? state : default;

            Arms = Twist = Roll = Crouch = 0;
            float time = MathF.Min(state.NormalisedTime, 1);
            if (state.NameHash == castState && state.NormalisedTime > 1)
            {
                // While a long cast goes on, the weapon stays raised and shakes a little.
                Arms = -34 * MathF.Min((state.NormalisedTime - 1) * 4, 1) + MathF.Sin(state.NormalisedTime * 9) * 6;
                Crouch = 0.2f;
            }
            else if (state.NameHash == castState)
            {
                // The skill in the last slot is the ultimate, which moves the body more.
                float strength = from.GetInt(skillSlot) == Character.MainSkillSlot + 3 ? 1.4f : 1;
                Arms = throwing.At(time) * strength;
                Twist = turningIn.At(time) * strength;
            }
            else if (state.NameHash == reloadState)
            {
                float share = refilling.At(time);
                Arms = share * (26 + MathF.Sin(time * MathF.Tau * 3) * 10);
                Roll = share * 34;
                Crouch = share * 0.4f;
            }
        }

        void ReadBody(StateAnimator from, StateInfo state)
        {
            float time = state.NormalisedTime;
            Fall = Height = Spin = 0;
            Size = 1;
            if (state.NameHash == riseState)
            {
                float done = MathF.Min(time, 1);
                Size = growing.At(done);
                Spin = (1 - done) * (1 - done) * -200;
                Height = MathF.Sin(done * MathF.PI) * 0.35f;
            }
            else if (state.NameHash == showState)
            {
                Height = MathF.Max(0, MathF.Sin(MathF.Min(time, 1) * MathF.Tau)) * 0.3f;
                Arms = throwing.At(time);
            }
            else if (state.NameHash == clickState)
            {
                Height = MathF.Sin(MathF.Min(time, 1) * MathF.PI) * 0.4f;
                Spin = turningRound.At(time);
            }
            else if (state.NameHash == downState) Fall = falling.At(time);
            else if (state.NameHash == getUpState) Fall = MathF.Max(1 - time * 1.4f, 0);
            else if (state.NameHash == deadState)
            {
                Fall = falling.At(time);
                Size = vanishing.At(time);
                if (from.GetInt(deadType) == 0) return;
                // A critical hit that kills throws the body into the air.
                float flight = MathF.Min(time / 0.42f, 1);
                Height = MathF.Sin(flight * MathF.PI) * 0.9f;
                Spin = flight * 360;
            }
        }
    }
}
