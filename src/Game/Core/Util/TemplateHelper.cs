using System.Collections;
using System.Collections.Generic;
using DravGame;
using DravGame.Framework;

namespace Pellmar;

/// <summary>Loads templates by name and places copies of them. Missing templates are logged and give null.</summary>
public static class TemplateHelper
{
    const string Suffix = ".prefab";

    public static T? RMResourcesLoad<T>(string resourcePath) where T : class => RmResourcesLoadByFullPath<T>(resourcePath);

    /// <summary>Loads a resource of type <typeparamref name="T"/>, or the component of this type from a template.</summary>
    public static T? RmResourcesLoadByFullPath<T>(string fullPath) where T : class
    {
        if (!fullPath.Contains('.')) fullPath += Suffix;
        if (RM.Instance.GetResource<T>(fullPath, true) is { } asked) return asked;
        var template = RM.Instance.GetResource<SceneObject>(fullPath, true);
        if (template?.Get<T>() is { } component) return component;
        MDebug.LogError(template is null
            ? $"go == null : load [{fullPath}] is Null !!"
            : $"loadGo == null : load {typeof(T).Name} of [{fullPath}] is Null !!");
        return null;
    }

    /// <summary>Places a copy of the template, with the template's own position, rotation and scale if <paramref name="handleTransform"/>.</summary>
    public static SceneObject? InstantiateAndReset(SceneObject? template, Placement? parent, bool handleTransform = true)
    {
        if (template.Live() is null)
        {
            MDebug.LogError("InstantiateAndReset: the template is missing");
            return null;
        }
        SceneObject copy = SceneObject.Copy(template!, handleTransform ? parent : null);
        copy.Placement.ResetAs(template!.Placement, parent, handleTransform);
        return copy;
    }

    public static SceneObject? InstantiateAndReset(string name, Placement? parent, bool handleTransform = true) =>
        InstantiateAndReset(RMResourcesLoad<SceneObject>(name), parent, handleTransform);

    public static T? InstantiateAndReset<T>(SceneObject? template, Placement? parent, bool handleTransform = true) where T : class =>
        InstantiateAndReset(template, parent, handleTransform)?.Get<T>();

    /// <summary>Places a copy of one template from the list, chosen at random.</summary>
    public static SceneObject? InstantiateAndReset(IReadOnlyList<SceneObject?>? templates, Placement? parent, bool handleTransform = true) =>
        templates is { Count: > 0 } ? InstantiateAndReset(Pick(templates), parent, handleTransform) : null;

    public static T? InstantiateAndReset<T>(IReadOnlyList<SceneObject?>? templates, Placement? parent, bool handleTransform = true)
        where T : class => InstantiateAndReset(templates, parent, handleTransform)?.Get<T>();

    /// <summary>
    /// Coroutine that activates or deactivates an object after a delay in seconds. Run it on a component that stays active for as long.
    /// </summary>
    public static IEnumerator SetActiveDelay(SceneObject target, bool active, float time)
    {
        yield return time;
        target.Active = active;
    }

    static SceneObject? Pick(IReadOnlyList<SceneObject?> templates) => templates[Chance.Range(0, templates.Count)];
}
