using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>
/// Emits many small sprites that fly off and fade. They start anew each time the component is switched on. Methods with a parameter
/// <c>below</c> also reach the particles of all objects below.
/// </summary>
public sealed class Particles : Drawable
{
    struct Particle
    {
        public Vec3 Position, Velocity;
        public float Age, Life, Scale, Turn;

        /// <summary>Number of the rendered frame in which the particle was emitted.</summary>
        public int BornIn;
    }

    static readonly List<Particles> all = new();

    public bool PlaysOnStart = true;
    public bool IsLooped;

    /// <summary>Seconds for which particles are emitted, before the component stops or begins again.</summary>
    public float Seconds = 1;

    /// <summary>Particles emitted each second, besides the <see cref="Burst"/> at each beginning.</summary>
    public float Rate = 10;
    public int Burst;
    public int Most = 64;

    /// <summary>Shortest and longest life of a particle in seconds; each gets a random value between them.</summary>
    public Vec2 Life = new(0.5f, 1);

    /// <summary>Lowest and highest speed of a particle in world units a second, or in the object's own units if particles move with the object.</summary>
    public Vec2 Speed = new(1, 2);

    /// <summary>Half the angle, in degrees, at which particles leave around the forward direction; with 180 they go everywhere.</summary>
    public float Spread = 25;

    /// <summary>Radius of the sphere in which particles begin, in the object's own units.</summary>
    public float Radius;

    /// <summary>Downward acceleration of particles in world units a second squared, or in the object's own units if particles move with the object.</summary>
    public float Gravity;

    /// <summary>Fraction of their speed that particles lose each second, so that they shoot out and then hover; 0 for none.</summary>
    public float Drag;

    /// <summary>Rotation of each particle in degrees a second.</summary>
    public float Spin;
    public float Size = 0.2f, EndSize = 0.1f;

    /// <summary>Largest fraction by which the size of a particle varies at random.</summary>
    public float SizeStray = 0.2f;

    /// <summary>Whether most of the change of size comes early in a particle's life.</summary>
    public bool GrowsFast;

    /// <summary>Lengthens each particle along its flight by the distance that it flies in this many seconds; 0 leaves it as it is.</summary>
    public float Stretch;

    /// <summary>Whether particles face the camera; otherwise they lie across the object's forward direction, such as flat on the ground.</summary>
    public bool FacesCamera = true;

    /// <summary>Colour at the end of a particle's life; null lets it fade out.</summary>
    public Colour? EndColour;

    /// <summary>Picture of each particle; null for a soft dot.</summary>
    public Sprite? Sprite;

    /// <summary>Whether particles stay where they were emitted; otherwise they move with the object.</summary>
    public bool IsInWorld = true;

    /// <summary>Whether new particles are emitted. If not, those that exist live on.</summary>
    public bool IsEmitting = true;

    Particle[] particles = [];
    float time, owed;

    public int Count { get; private set; }
    public bool IsPlaying { get; private set; }

    /// <summary>True while all particles stand still, until <see cref="Play"/> is called.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>True while the component emits or still has particles.</summary>
    public bool IsAlive => IsPlaying || Count > 0;

    public void Play(bool below = true)
    {
        IsPaused = false;
        if (!IsPlaying)
        {
            IsPlaying = true;
            if (time == 0) Emit(IsEmitting ? Burst : 0);
        }
        if (below) Below(static p => p.Play(false));
    }

    public void Pause(bool below = true)
    {
        IsPaused = true;
        if (below) Below(static p => p.Pause(false));
    }

    /// <summary>Stops emitting; the particles that exist live on.</summary>
    public void Stop(bool below = true)
    {
        IsPlaying = false;
        if (below) Below(static p => p.Stop(false));
    }

    public void Clear(bool below = true)
    {
        Count = 0;
        if (below) Below(static p => p.Clear(false));
    }

    /// <summary>Makes the next <see cref="Play"/> start from the beginning.</summary>
    public void Rewind(bool below = true)
    {
        time = owed = 0;
        if (below) Below(static p => p.Rewind(false));
    }

    public void Emit(int number)
    {
        if (particles.Length != Most) Array.Resize(ref particles, Most);
        for (; number > 0 && Count < Most; number--) particles[Count++] = Start();
    }

    internal static void ForgetParticles() => all.Clear();

    internal static void StepAll()
    {
        for (int i = 0; i < all.Count; i++) all[i].Step(Clock.FrameTime);
    }

    internal override void OnSwitched()
    {
        base.OnSwitched();
        if (!IsOn)
        {
            all.Remove(this);
            return;
        }
        all.Add(this);
        IsPlaying = IsPaused = false;
        Clear(false);
        Rewind(false);
        if (PlaysOnStart) Play(false);
    }

    internal override bool Measure(out Vec3 centre, out float radius)
    {
        centre = default;
        radius = 0;
        if (Count == 0) return false;
        for (int i = 0; i < Count; i++) centre += particles[i].Position / Count;
        for (int i = 0; i < Count; i++) radius = MathF.Max(radius, Vec3.Distance(centre, particles[i].Position));
        radius += MathF.Max(Size, EndSize);
        if (IsInWorld) return true;
        Vec3 scale = Placement.WorldScale;
        centre = Placement.ToWorld(centre);
        radius *= MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
        return true;
    }

    internal override void Write(QuadWriter quads)
    {
        if (quads.Camera is not { } camera) return;
        var rotation = FacesCamera ? camera.Placement.Rotation : Placement.Rotation;
        Vec3 right = rotation * Vec3.Right, up = rotation * Vec3.Up;
        float scale = Placement.WorldScale.X;
        Colour tint = Material.Live()?.Colour ?? Basics.Colour.White;
        Colour end = EndColour ?? Colour.WithAlpha(0);
        var picture = Picture(Sprite ?? SoftShapes.Dot);
        for (int i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            float share = particle.Age / particle.Life, grown = GrowsFast ? share * (2 - share) : share;
            float half = (Size + (EndSize - Size) * grown) * particle.Scale * scale / 2;
            Vec3 at = IsInWorld ? particle.Position : Placement.ToWorld(particle.Position);
            if (FacesCamera && Stretch == 0) at = AboveFloor(camera, at, ref half);
            Vec3 x, y;
            if (Stretch > 0) Lengthen(particle, at - camera.Placement.Position, half, out x, out y);
            else
            {
                (float sin, float cos) = MathF.SinCos(particle.Turn);
                x = (right * cos + up * sin) * half;
                y = (up * cos - right * sin) * half;
            }
            quads.Add(picture, at - x - y, at - x + y, at + x + y, at + x - y,
                (tint * Basics.Colour.Lerp(Colour, end, share)).Packed, AddsLight);
        }
    }

    /// <summary>Computes the half axes of a stretched particle: one along its flight, the other across it, so that the particle faces the camera.</summary>
    void Lengthen(in Particle particle, Vec3 seen, float half, out Vec3 x, out Vec3 y)
    {
        Vec3 velocity = IsInWorld ? particle.Velocity : Placement.Rotation * particle.Velocity;
        float speed = velocity.Length;
        y = speed > 0 ? velocity * ((half + speed * Stretch / 2) / speed) : Vec3.Up * half;
        x = Vec3.Cross(seen, y).Normalized * half;
    }

    internal override void Describe(List<string> lines) => lines.Add($"Particles {Path} at {Rounded(Placement.Position)} {Count}");

    void Step(float seconds)
    {
        if (IsPaused) return;
        float kept = Drag > 0 ? MathF.Exp(-Drag * seconds) : 1;
        for (int i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            // Drawn at its start first: in a slow frame, a short flash would be over before anybody saw it.
            if (particle.BornIn == Clock.Frame) continue;
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--Count];
                i--;
                continue;
            }
            particle.Velocity = particle.Velocity * kept - Vec3.Up * (Gravity * seconds);
            particle.Position += particle.Velocity * seconds;
            particle.Turn += Spin * seconds * MathF.PI / 180;
        }
        if (!IsPlaying) return;
        time += seconds;
        if (IsEmitting)
        {
            owed += Rate * seconds;
            Emit((int)owed);
            owed -= (int)owed;
        }
        if (time < Seconds) return;
        time = 0;
        if (IsLooped) Emit(IsEmitting ? Burst : 0);
        else IsPlaying = false;
    }

    Particle Start()
    {
        Vec3 along = Vec3.RotateTowards(Vec3.Forward, Chance.OnSphere, Spread * MathF.PI / 180 * MathF.Sqrt(Chance.Value), 0);
        Vec3 from = Radius > 0 ? Chance.InSphere * Radius : Vec3.Zero;
        return new Particle
        {
            Position = IsInWorld ? Placement.ToWorld(from) : from,
            Velocity = (IsInWorld ? Placement.Rotation * along : along) * Chance.Range(Speed.X, Speed.Y),
            Life = MathF.Max(Chance.Range(Life.X, Life.Y), 0.01f),
            Scale = 1 + Chance.Range(-SizeStray, SizeStray),
            Turn = Spin != 0 ? Chance.Range(0, MathF.Tau) : 0,
            BornIn = Clock.Frame,
        };
    }

    void Below(Action<Particles> call)
    {
        foreach (var particles in Object.AllBelow<Particles>())
            if (particles != this) call(particles);
    }
}
