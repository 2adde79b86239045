using System;
using Engine.Input;
using Engine.Physics;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Plays the weapon and the skills with mouse and keys. Each has a finger of its own on its stick, which is moved so that the
/// hero aims at what lies under the pointer. The left button fires wherever nothing else can be pressed; a key aims while it
/// is held, and its skill is used when it is let go. The right button takes an aimed skill back.
/// </summary>
public sealed class MouseAndKeys : SceneComponent
{
    /// <summary>Real fingers have lower numbers.</summary>
    const int FirstFinger = 100;

    /// <summary>How far beyond the least drag of a stick even the nearest aim lies: else it would count for nothing.</summary>
    const float LeastAim = 0.05f;

    /// <summary>Whoever points at a wall means the ground before it.</summary>
    const float BeforeWalls = 0.1f;

    /// <summary>From the camera to whatever can be pointed at.</summary>
    const float Sight = 200;

    /// <summary>Keys of the skills, in the order of their sticks.</summary>
    static readonly (Key Letter, Key Digit)[] keys = [(Key.Q, Key.D1), (Key.E, Key.D2), (Key.R, Key.D3)];

    readonly Finger weapon = new(FirstFinger);
    readonly Finger[] skills = [new(FirstFinger + 1), new(FirstFinger + 2), new(FirstFinger + 3)];
    readonly RayHit[] hits = new RayHit[16];
    JoystickFacade sticks = null!;

    /// <summary>Where the pointer was last seen in the window; below zero before that.</summary>
    Vec2 pointer = new(-1, -1);

    /// <summary>Whether a press is one of these fingers. They aim exactly: nothing is to be shown or taught.</summary>
    public static bool Aims(PointerEvent press) => press.Id >= FirstFinger;

    /// <summary>Keys belong to a text while one is written, and to a menu while one is open.</summary>
    public static bool IsKeyHeld(Key key, Key other) => (Controls.IsHeld(key) || Controls.IsHeld(other)) && !IsTyping && !BackKey.IsMenuOpen;

    /// <summary>Also over the icons of weapon and skills: enemies stand behind them, and the keys on them use the skills.</summary>
    public static bool IsOverField => Pointers.TopmostAt(Controls.Mouse, byMouse: true) is not { } under || under.Above<WeaponJoystick>() is not null;

    static bool IsTyping => Pointers.Selected.Live()?.Get<InputField>() is not null;

    public override void OnCreated() => sticks = Object.Get<JoystickFacade>()!;

    public override void OnFrame()
    {
        bool isShot = Controls.WasPressed(MouseButton.Left) && IsOverField;
        weapon.Hear(isShot || weapon.IsWanted && Controls.IsHeld(MouseButton.Left) && !BackKey.IsMenuOpen);
        for (int i = 0; i < skills.Length; i++) skills[i].Hear(IsKeyHeld(keys[i].Letter, keys[i].Digit));
        if (Controls.WasPressed(MouseButton.Right) || BackKey.IsMenuOpen) TakeBack();

        if (BattleEngine.Current?.GetFocusedCharacter() is not { Alive: true } hero)
        {
            // A skill must be pressed anew after a revival; the weapon is just held.
            TakeBack();
            return;
        }
        Vec3 way = WayToPointer(hero);
        // Skills first: the weapon gives way to them.
        for (int i = 0; i < skills.Length; i++) Move(skills[i], i + 1, way);
        Move(weapon, 0, way);
    }

    void Move(Finger finger, int number, Vec3 way)
    {
        if (number < sticks.WeaponJoysticks.Length && sticks.WeaponJoysticks[number] is { Object.ActiveInScene: true } stick) finger.Move(stick, way);
    }

    /// <summary>False when no skill is held that would be used.</summary>
    public bool TakeBack()
    {
        bool isHeld = false;
        foreach (Finger skill in skills) isHeld |= skill.TakeBack();
        return isHeld;
    }

    /// <summary>From the hero to whom the pointer touches, or to the spot that it touches.</summary>
    Vec3 WayToPointer(Character hero)
    {
        Vec3 from = hero.Position.vec3;
        if (Controls.Mouse.X >= 0) pointer = Controls.Mouse;
        if (pointer.X < 0 || CameraController.MainCamera is not { } camera) return hero.FaceDirection.vec3;
        var (eye, along) = camera.RayAt(pointer);
        // Where there is nothing, at the height of the hero.
        Vec3 point = eye + along * (along.Y < 0 ? (from.Y - eye.Y) / along.Y : Sight);
        float nearest = Sight;
        int count = Rays.All(eye, along, Sight, LayerManager.Mask.AllBlockBullet, hits);
        for (int i = 0; i < count; i++)
        {
            Character? owner = hero.Engine.Scene.GetPhysicsEntity(hits[i].Collider.Object)?.Owner;
            if (hits[i].Distance >= nearest || owner == hero || owner is not null && owner.Actor.Live() is not { IsVisible: true }) continue;
            nearest = hits[i].Distance;
            point = owner?.Position.vec3 ?? hits[i].Point + (hits[i].Normal with { Y = 0 }) * BeforeWalls;
        }
        return point - from;
    }

    /// <summary>Lies on one stick while its button or key is held.</summary>
    sealed class Finger(int id)
    {
        PointerEvent? press;
        WeaponJoystick? stick;
        bool isDown;

        /// <summary>Its button or key is held, and the skill was not taken back.</summary>
        public bool IsWanted { get; private set; }

        public void Hear(bool isDownNow)
        {
            IsWanted = isDownNow && (IsWanted || !isDown);
            isDown = isDownNow;
        }

        public void Move(WeaponJoystick stick, Vec3 way)
        {
            bool isNew = press is null;
            if (isNew && !IsWanted) return;
            press ??= new PointerEvent { Id = id, Pressed = stick.Object };
            this.stick = stick;
            Aim(press, stick, way);
            if (isNew) stick.OnPointerDown(press);
            else if (!IsWanted) Lift();
            else if (press.Delta != Vec2.Zero || !stick.IsHeldExactly) stick.OnDrag(press);
        }

        /// <summary>Lets go without using the skill. False when the finger does not hold one that is ready.</summary>
        public bool TakeBack()
        {
            if (press is null) return false;
            bool isReady = stick is { WouldFire: true };
            stick?.LetGo();
            IsWanted = false;
            Lift();
            return isReady;
        }

        void Lift()
        {
            if (press is null) return;
            stick?.OnPointerUp(press);
            press.Pressed = null;
            press = null;
        }

        static void Aim(PointerEvent press, WeaponJoystick stick, Vec3 way)
        {
            if (BattleEngine.Current?.GetFocusedCharacter() is { } hero) way = Throws.AimAt(way, hero, stick.WeaponSlot);
            float length = MathF.Max(way.Length, MathF.Max(stick.DragMinLimit, 0) + LeastAim);
            Vec2 place = press.PressPosition + stick.CalcScreenDisp(way.Normalized * length);
            press.Delta = place - press.Position;
            press.Position = place;
        }
    }
}
