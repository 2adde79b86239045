using System;
using Engine.Input;
using Engine.Physics;
using Engine.Running;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Controls the weapon and the skills by mouse and keyboard. Each stick gets a simulated finger, which is moved so that the hero
/// aims at what lies under the pointer. The left button fires unless the pointer is over a control. A skill's key aims while it is
/// held and casts when it is released; the right button cancels an aimed skill.
/// </summary>
public sealed class MouseAndKeys : SceneComponent
{
    /// <summary>Pointer id of the first simulated finger. Real fingers have lower ids.</summary>
    const int FirstFinger = 100;

    /// <summary>Length added to the minimum drag of a stick, in units of the world, so that an aim close to the hero still counts.</summary>
    const float LeastAim = 0.05f;

    /// <summary>Distance, in units of the world, from a wall under the pointer to the spot in front of it that is aimed at.</summary>
    const float BeforeWalls = 0.1f;

    /// <summary>Greatest distance from the camera, in units of the world, at which the pointer hits anything.</summary>
    const float Sight = 200;

    /// <summary>Keys of the skills, in the order of their sticks.</summary>
    static readonly (Key Letter, Key Digit)[] keys = [(Key.Q, Key.D1), (Key.E, Key.D2), (Key.R, Key.D3)];

    readonly Finger weapon = new(FirstFinger);
    readonly Finger[] skills = [new(FirstFinger + 1), new(FirstFinger + 2), new(FirstFinger + 3)];
    readonly RayHit[] hits = new RayHit[16];
    JoystickFacade sticks = null!;

    /// <summary>Last position of the pointer, in pixels; null before the first.</summary>
    Vec2? pointer;

    /// <summary>Returns whether mouse or keys made this press. Such presses aim exactly, so neither a stick nor a hint about aiming is shown.</summary>
    public static bool Aims(PointerEvent press) => press.Id >= FirstFinger;

    /// <summary>Returns whether one of the two keys is held, except while the player types, a menu is open, or the loading panel hides the match.</summary>
    public static bool IsKeyHeld(Key key, Key other) => (Controls.IsHeld(key) || Controls.IsHeld(other)) && AreKeysHeard;

    /// <summary>
    /// True when the pointer is over the battlefield. The icons of weapon and skills count as part of it: enemies stand behind them, and
    /// skills are cast by keys. So do icons that cannot be clicked and only explain something, such as those of buffs.
    /// </summary>
    public static bool IsOverField => Pointers.TopmostAt(Controls.Mouse, byMouse: true) is not { } under || under.Above<WeaponJoystick>() is not null
        || under.Get<IPointerExit>() is not null && under.Get<IPointerClick>() is null;

    static bool AreKeysHeard => !IsTyping && !BackKey.IsMenuOpen && !DravUIManager.Instance.IsLoading;

    static bool IsTyping => Pointers.Selected.Live()?.Get<InputField>() is not null;

    public override void OnCreated() => sticks = Object.Get<JoystickFacade>()!;
    public override void OnEnabled() => Loop.Focused += OnFocused;
    public override void OnDisabled() => Loop.Focused -= OnFocused;

    public override void OnFrame()
    {
        bool isShot = Controls.WasPressed(MouseButton.Left) && IsOverField;
        weapon.Hear(isShot || weapon.IsWanted && Controls.IsHeld(MouseButton.Left) && !BackKey.IsMenuOpen);
        for (int i = 0; i < skills.Length; i++) skills[i].Hear(Controls.IsHeld(keys[i].Letter) || Controls.IsHeld(keys[i].Digit), AreKeysHeard);
        if (Controls.WasPressed(MouseButton.Right) || IsTyping || BackKey.IsMenuOpen) TakeBack();

        if (BattleEngine.Current?.GetFocusedCharacter() is not { Alive: true } hero)
        {
            // Skill keys must be pressed anew after a revival. The weapon's button may stay held.
            TakeBack();
            return;
        }
        Vec3 way = WayToPointer(hero);
        // The weapon's finger is moved last: whether the weapon may fire depends on whether a skill is being aimed.
        for (int i = 0; i < skills.Length; i++) Move(skills[i], i + 1, way);
        Move(weapon, 0, way);
    }

    /// <summary>A window that loses the focus also loses all held keys, which must not cast their skills.</summary>
    void OnFocused(bool hasFocus)
    {
        if (!hasFocus) TakeBack();
    }

    void Move(Finger finger, int number, Vec3 way)
    {
        if (number < sticks.WeaponJoysticks.Length && sticks.WeaponJoysticks[number] is { Object.ActiveInScene: true } stick) finger.Move(stick, way);
    }

    /// <summary>Cancels the held skills. Returns false when none of them was ready to be cast.</summary>
    public bool TakeBack()
    {
        bool isHeld = false;
        foreach (Finger skill in skills) isHeld |= skill.TakeBack();
        return isHeld;
    }

    /// <summary>Returns the vector from the hero to the character or the spot under the pointer.</summary>
    Vec3 WayToPointer(Character hero)
    {
        Vec3 from = hero.Position.vec3;
        // While a button is held, the pointer counts outside the window too, also to the left of it.
        if (Controls.Mouse.X >= 0 || Controls.IsHeld(MouseButton.Left)) pointer = Controls.Mouse;
        if (pointer is not { } seen || CameraController.MainCamera is not { } camera) return hero.FaceDirection.vec3;
        var (eye, along) = camera.RayAt(seen);
        // Where nothing lies under the pointer, the hero aims at a point at the hero's own height.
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

    /// <summary>A simulated finger, which presses one stick while a button or key is held.</summary>
    sealed class Finger(int id)
    {
        PointerEvent? press;
        WeaponJoystick? stick;
        bool isDown;

        /// <summary>True from the moment the player presses the button or key until the stick is pressed for it.</summary>
        bool isNew;

        /// <summary>True while the button or key is held and the skill has not been cancelled.</summary>
        public bool IsWanted { get; private set; }

        /// <param name="counts">
        /// False while the key is meant for something else. It must then be pressed anew: the last letter of a message is often still held at its Enter.
        /// </param>
        public void Hear(bool isDownNow, bool counts = true)
        {
            isNew |= counts && isDownNow && !isDown;
            IsWanted = counts && isDownNow && (IsWanted || !isDown);
            isDown = isDownNow;
        }

        public void Move(WeaponJoystick stick, Vec3 way)
        {
            bool isPress = press is null;
            if (isPress && !IsWanted) return;
            press ??= new PointerEvent { Id = id, Pressed = stick.Object };
            this.stick = stick;
            Aim(press, stick, way);
            if (isNew) stick.GoFirst();
            isNew = false;
            if (isPress) stick.OnPointerDown(press);
            // A held button strikes again and again.
            else if (!IsWanted || stick.ShouldStrike) Lift();
            else if (press.Delta != Vec2.Zero || !stick.IsHeldExactly || stick.IsHidden) stick.OnDrag(press);
        }

        /// <summary>Releases the stick without using the skill. Returns false when no skill was held that was ready to be cast.</summary>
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
            Vec3 along = (way with { Y = 0 }).Normalized;
            if (BattleEngine.Current?.GetFocusedCharacter() is { } hero)
            {
                way = Throws.AimAt(way, hero, stick.WeaponSlot);
                // The pointer may lie exactly on the hero's feet.
                if (along == Vec3.Zero) along = hero.FaceDirection.vec3;
            }
            float length = MathF.Max(way.Length, MathF.Max(stick.DragMinLimit, 0) + LeastAim);
            Vec2 place = press.PressPosition + stick.CalcScreenDisp(along * length);
            press.Delta = place - press.Position;
            press.Position = place;
        }
    }
}
