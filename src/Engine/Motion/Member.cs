/*
 * Gives animations uniform access to differently typed members by passing their values as an
 * Amount. Find picks the target object and looks up the accessor in a cache shared by all objects;
 * on a miss, Make compiles a getter and a setter. From builds the conversion out of an Amount for
 * the setter, and Read does the reverse for the getter. An instance holds no target, so callers
 * keep the one from Find and pass it to Get and Set.
 */
using System;
using System.Collections.Generic;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine.Motion;

/// <summary>
/// A field or property that animations set, compiled once for each class so that writing it every frame allocates nothing.
/// "position", "angles" and "scale" belong to the placement, "active" to the object; "Component.Member" is a member of that
/// component, any other name one of the placement.
/// </summary>
internal sealed class Member
{
    /// <summary>
    /// Failed lookups are stored as null, so reflection is not repeated for them.
    /// </summary>
    static readonly Dictionary<(Type, string), Member?> known = new();

    readonly Func<object, Amount> get;
    readonly Action<object, Amount> set;

    Member(Func<object, Amount> get, Action<object, Amount> set)
    {
        this.get = get;
        this.set = set;
    }

    /// <summary>Finds a member of an object by name; null if there is none, or if its value does not consist of numbers.</summary>
    public static Member? Find(SceneObject on, string name, out object target)
    {
        int point = name.IndexOf('.');
        // The target stays null if the component class is unknown or the object has no such
        // component.
        target = name.Equals("active", StringComparison.OrdinalIgnoreCase) ? on
            : point < 0 ? on.Placement
            : ComponentClasses.Find(name[..point]) is { } type ? on.Get(type)! : null!;
        if (target is null) return null;
        // Without a point the index is -1, so the slice begins at 0 and keeps the whole name.
        string member = name[(point + 1)..];
        // This yields names such as "Localposition", which match only because Make ignores case.
        if (point < 0 && member.ToLowerInvariant() is "position" or "angles" or "scale") member = "Local" + member;
        var key = (target.GetType(), member);
        if (!known.TryGetValue(key, out var found)) known[key] = found = Make(target.GetType(), member);
        return found;
    }

    /// <summary>
    /// Boxes the member's value on the way to Read, unlike Set.
    /// </summary>
    public Amount Get(object target) => get(target);
    public void Set(object target, in Amount value) => set(target, value);

    static Member? Make(Type type, string name)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;
        MemberInfo? info = (MemberInfo?)type.GetProperty(name, any) ?? type.GetField(name, any);
        if (info is null or PropertyInfo { CanWrite: false }) return null;

        var target = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(Amount));
        var member = Expression.MakeMemberAccess(Expression.Convert(target, type), info);
        // A null here means that the type has no conversion, which Find reports as a missing
        // member.
        if (From(member.Type, value) is not { } written) return null;
        return new Member(
            Expression.Lambda<Func<object, Amount>>(Expression.Call(typeof(Member), nameof(Read), null, Expression.Convert(member, typeof(object))), target)
                .Compile(),
            Expression.Lambda<Action<object, Amount>>(Expression.Assign(member, written), target, value).Compile());
    }

    static Expression? From(Type type, Expression value)
    {
        Expression Number(string name) => Expression.PropertyOrField(value, name);
        // Needs a constructor with exactly as many float parameters as there are names.
        Expression New(params string[] names) =>
            Expression.New(type.GetConstructor(Array.ConvertAll(names, _ => typeof(float)))!, Array.ConvertAll(names, Number));
        if (type == typeof(float)) return Number("X");
        // The conversion cuts off the fraction, so 2.9 becomes 2.
        if (type == typeof(int)) return Expression.Convert(Number("X"), type);
        if (type == typeof(bool)) return Expression.GreaterThan(Number("X"), Expression.Constant(0.5f));
        if (type == typeof(Vec2)) return New("X", "Y");
        if (type == typeof(Vec3)) return New("X", "Y", "Z");
        return type == typeof(Colour) || type == typeof(Vec4) ? New("X", "Y", "Z", "W") : null;
    }

    /// <summary>
    /// Must cover the same types as From, since any other reads as zero. Single numbers fill all
    /// four parts, though From takes back only X; true becomes 1, which is above the 0.5 limit
    /// there.
    /// </summary>
    static Amount Read(object value) => value switch
    {
        float x => new Amount(x, x, x, x),
        int x => new Amount(x, x, x, x),
        bool x => x ? new Amount(1, 1, 1, 1) : default,
        Vec2 v => new Amount(v.X, v.Y, 0, 0),
        Vec3 v => new Amount(v.X, v.Y, v.Z, 0),
        Colour c => new Amount(c.R, c.G, c.B, c.A),
        Vec4 v => new Amount(v.X, v.Y, v.Z, v.W),
        _ => default,
    };
}
