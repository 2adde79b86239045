using System.Collections.Generic;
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
    public void A_copy_wakes_as_a_whole_tree_and_refers_to_itself()
    {
        told.Clear();
        SceneObject template;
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
        Assert.Equal(["a.created", "a.enabled", "b.created", "b.enabled"], told);
        Assert.Same(copy.Placement.Children[0].Object, copy.Get<Teller>()!.Other);

        told.Clear();
        copy.Active = false;
        copy.Active = true;
        copy.DestroyNow();
        Assert.Equal(["a.disabled", "b.disabled", "a.enabled", "b.enabled", "a.disabled", "b.disabled", "a.destroyed", "b.destroyed"], told);
        Assert.Null(copy.Live());
    }
}
