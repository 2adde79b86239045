/*
 * Checks what happens to whole trees of objects when they are copied, switched, searched and
 * destroyed. Teller components record their hooks in a static list, which the first test compares
 * as one sequence. The other two tests look at the objects themselves: which ones a search
 * returns, and what remains of a child after its parent is destroyed.
 */
using System.Collections.Generic;
using Engine.Running;
using Xunit;

namespace Engine.Tests.Scenes;

public class LifeTests
{
    static readonly List<string> told = new();

    sealed class Teller : SceneComponent
    {
        public string Label = "";
        public SceneObject? Other;
        public override void OnCreated() => told.Add(Label + ".created");
        public override void OnEnabled() => told.Add(Label + ".enabled");
        public override void OnDisabled() => told.Add(Label + ".disabled");
        public override void OnDestroyed() => told.Add(Label + ".destroyed");
    }

    [Fact]
    public void ACopyWakesAsAWholeTreeAndRefersToItself()
    {
        told.Clear();
        SceneObject template;
        // While this is held the template can be linked up without waking, which the empty list
        // below confirms.
        using (Dormancy.Hold())
        {
            template = new SceneObject("Top");
            var below = new SceneObject("Below");
            below.Placement.SetParent(template.Placement);
            template.Add<Teller>().Label = "a";
            below.Add<Teller>().Label = "b";
            template.Get<Teller>()!.Other = below;
        }
        Assert.Empty(told);

        var copy = SceneObject.Copy(template);
        // No frame has run: these hooks come from within Copy itself.
        Assert.Equal(["a.created", "a.enabled", "b.created", "b.enabled"], told);
        // A reference to an object inside the template is redirected to its counterpart in the
        // copy, and does not go on pointing into the template.
        Assert.Same(copy.Placement.Children[0].Object, copy.Get<Teller>()!.Other);

        told.Clear();
        copy.Active = false;
        copy.Active = true;
        copy.DestroyNow();
        // Each step goes over the whole tree before the next begins, so b is disabled before a is
        // destroyed.
        Assert.Equal(["a.disabled", "b.disabled", "a.enabled", "b.enabled", "a.disabled", "b.disabled", "a.destroyed", "b.destroyed"], told);
        Assert.Null(copy.Live());
    }

    [Fact]
    public void TheWorldIsSearchedForActiveThingsAndAnObjectForAllBelowIt()
    {
        using var run = Headless.Start();
        var top = new SceneObject("Top");
        SceneObject Bag(bool active)
        {
            var bag = new SceneObject("Bag") { Active = active };
            bag.Placement.SetParent(top.Placement);
            new SceneObject("Coin").Placement.SetParent(bag.Placement);
            return bag;
        }
        // Both bags have the same name and parent, and the inactive one comes first, so that the
        // two kinds of search must give different answers.
        SceneObject hidden = Bag(false), shown = Bag(true);
        Assert.Same(shown, World.Find("Bag"));
        Assert.Same(shown.Placement.Children[0].Object, World.Find("Top/Bag/Coin"));
        // A search from a placement also sees inactive objects and takes the first match, hidden.
        // World.Find passes over it to shown.
        Assert.Same(hidden.Placement.Children[0], top.Placement.Find("Bag/Coin"));
        top.Active = false;
        Assert.Null(World.Find("Top/Bag"));
    }

    [Fact]
    public void AReferenceToAPartOfADestroyedTreeKeepsNoOtherPart()
    {
        using var run = Headless.Start();
        var top = new SceneObject("Top");
        var below = new SceneObject("Below").Placement;
        below.SetParent(top.Placement);
        (top.Placement.Position, below.LocalPosition) = (new Vec3(1, 2, 3), new Vec3(0, 0, 4));
        top.DestroyNow();
        // The child is cut from its parent but keeps its place in the world: (1, 2, 3) plus the
        // local (0, 0, 4) is (1, 2, 7).
        Assert.Equal((null, new Vec3(1, 2, 7)), (below.Parent, below.Position));
        Assert.Empty(top.Placement.Children);
    }
}
