using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Presentation;

public sealed class BuffGizmoTests : IDisposable
{
    const int Rifle = 121;

    readonly Stage stage = new();
    readonly HashSet<ABuffGizmo> shown = [];
    int areas;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Shows an area under the enemy, by a buff that the player's hero gives it. The area is complete at once: a frame later, a shapeless one would have been seen.
    /// </summary>
    T Show<T>(TableSkillBuff row) where T : ABuffGizmo, new()
    {
        var template = new SceneObject("Area");
        var shape = template.Add<T>();
        foreach (var field in typeof(T).GetFields().Where(static field => field.FieldType == typeof(Image)))
        {
            var part = new SceneObject(field.Name, new RectPlacement());
            part.Placement.SetParent(template.Placement, false);
            field.SetValue(shape, part.Add<Image>());
        }
        template.Active = false;
        row.ID = 99000 + ++areas;
        row.GizmoUseTemplate = "Area" + areas;
        PoolManager.Instance.CreatePool(row.GizmoUseTemplate, template);
        TableSkillBuffScriptable.Get()!.Add(row);
        row.Reinit();
        stage.Match.Engine.BuffMgr.AddBuff(stage.Own, stage.Enemy, row.ID, 0, false);
        return World.All<T>().Single(area => shown.Add(area));
    }

    static TableSkillBuff Row(string a = "", string b = "", string r = "", string theta = "", GizmoVisibleType seen = GizmoVisibleType.AlwaysVisual) => new()
    {
        UseSlot = Rifle,
        a = a,
        b = b,
        r = r,
        theta = theta,
        AttachRotate = true,
        GizmoVisibleType = (int)seen,
        BuffTime = VFixedPoint.Create(-1),
        BuffHitRate_pct = VFixedPoint.One,
        MaxStackTimes = 1,
    };

    static RectPlacement Place(Image? image) => (RectPlacement)image!.Placement;

    [Fact]
    public void AnAreaIsAsLargeAsItsBuffSays()
    {
        var rect = Show<BuffGizmoRect>(Row(a: "4", b: "1"));
        Assert.Equal((new Vec2(100, 200), new Vec3(0.02f, 0.02f, 1)), (Place(rect.Rect).Size, Place(rect.Rect).LocalScale));
        Assert.Equal(rect.EnemyColor, rect.Rect!.Colour);
        Vec3 feet = stage.Enemy.Actor!.Placement.Position;
        Assert.Equal(0, Vec3.Distance(feet + Vec3.Up * WeaponGizmo.DefaultGizmoYOffset, Place(rect.Rect).Position), 0.001f);
        // The rectangle that marks a buff's area is long in the direction in which the owner of the buff looks.
        foreach (Vec3 way in new[] { Vec3.Forward, Vec3.Right, -Vec3.Forward, -Vec3.Right })
        {
            stage.Enemy.Actor.Placement.Forward = way;
            rect.OnFrame();
            Assert.Equal(1, Vec3.Dot(Place(rect.Rect).Up, way), 0.001f);
        }

        var fan = Show<BuffGizmoSector>(Row(r: nameof(SkillPropertyType.AimMaxLimit), theta: "90"));
        Assert.Equal((0.25f, new Vec2(24, 24), 90f), (fan.Fan!.FillAmount, Place(fan.Fan).Size, Place(fan.Line).LocalAngles.Z));

        stage.Match.Run.Expect("buff.Info.b :[wide] is error!!");
        foreach (var row in new[] { Row(a: "4"), Row(a: "4", b: "0"), Row(a: "4", b: "wide") })
            Assert.True(Place(Show<BuffGizmoRect>(row).Rect).Position.X > 1e5f);
    }

    [Fact]
    public void AGizmoIsShownByItsVisibleType()
    {
        GizmoVisibleType[] types = [.. Enum.GetValues<GizmoVisibleType>()];
        ABuffGizmo[] gizmos = [.. types.Select(type => Show<BuffGizmoRound>(Row(r: "3", seen: type)))];
        GizmoVisibleType[] Seen() => [.. types.Where((_, i) => gizmos[i].GetVisible())];
        GizmoVisibleType[] always = [GizmoVisibleType.AlwaysVisual, GizmoVisibleType.OnlyCaster];
        Assert.Equal([GizmoVisibleType.AlwaysVisual, GizmoVisibleType.EnemyBaseActorVisual, GizmoVisibleType.OnlyCaster], Seen());

        stage.Enemy.Actor!.Hid = true;
        stage.Enemy.FacadeComp.IsVisible = false;
        stage.Show();
        Assert.Equal(always, Seen());
        BattleEvents.CharacterSkillTakeEffectOnTarget.Trigger(stage.Enemy.GetSkillBySlot(1)!, stage.Own);
        stage.Show(55);
        Assert.Equal([GizmoVisibleType.AlwaysVisual, GizmoVisibleType.EnemyBaseBeAttack, GizmoVisibleType.OnlyCaster], Seen());
        stage.Show(10);
        Assert.Equal(always, Seen());
        stage.Enemy.Camp = 1;
        Assert.Equal(types.Except([GizmoVisibleType.OnlySelf]), Seen());
    }
}
