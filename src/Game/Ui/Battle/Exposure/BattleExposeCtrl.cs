using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

/// <summary>
/// In survival matches, shows where enemies are who act nearby but cannot be seen: a mark on the ground around the player's hero points in their direction for
/// a moment.
/// </summary>
public sealed class BattleExposeCtrl : BattlePanel
{
    /// <summary>Actions that reveal an enemy: walking, loud skills, and taking or using items.</summary>
    public enum EffectType { UI_Move, UI_Skill, UI_Item, UI_None }

    [Saved]
    public sealed class ExposeItemCfg
    {
        public EffectType type;

        /// <summary>Templates of the marks that point to hidden enemies, the one for the nearest enemies first.</summary>
        public List<string> assetsPaths = [];

        /// <summary>Seconds for which a mark points to a hidden enemy.</summary>
        public float SurviveTime = 3;

        /// <summary>Distance from the player's hero to the mark that points to a hidden enemy, in world units.</summary>
        public float Radius = 5;
        /// <summary>Height above the hero's feet of the mark that points to a hidden enemy, in world units.</summary>
        public float heightOffset = 0.5f;

        public bool isTrriger = true;

        /// <summary>Whether the mark keeps the direction, seen from the hero, in which the hidden enemy was at first. Otherwise it follows the enemy.</summary>
        public bool isRelative = true;
    }

    const int PoolSize = 2;

    [Saved] List<ExposeItemCfg> allCfgs = [];

    /// <summary>
    /// Limits for the distance between the player's hero and a hidden enemy, in world units, the lowest first. The first limit above the distance selects the
    /// mark: the one with the same index in <see cref="ExposeItemCfg.assetsPaths"/>. Enemies beyond the last limit get no mark.
    /// </summary>
    [Saved] List<float> dists = [];

    /// <summary>Seconds within which the same action of the same enemy is only shown once.</summary>
    [Saved] float IntervalTime = 10;

    /// <summary>Seconds between two checks for enemies who walk.</summary>
    [Saved] float movingDetectInterval = 2;

    Placement? exposeRoot;
    float lastDetectTime;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.CharacterCastPositiveSkill, OnSkillTrriger },
        { BattleEvents.StartPickingItem, (_, picker) => Trigger(picker, EffectType.UI_Item, "StartPickingItem = > Error  OnPickItem ") },
        { BattleEvents.UseItem, player => Trigger(Match?.GetPlayerCharacter(player), EffectType.UI_Item, "UseItem = > Error Skill ") },
    };

    public override void OnFrame()
    {
        if (Match is not { Mode: LevelMode.Survival } match || Clock.GameTime - lastDetectTime <= movingDetectInterval) return;
        lastDetectTime = Clock.GameTime;
        foreach (Character player in match.GetCharacters(CharacterType.Player))
            if (player.MoveComp.IsWalking) Trigger(player, EffectType.UI_Move);
    }

    /// <summary>Shows a mark that points to a living enemy who is near and cannot be seen.</summary>
    public void TrrigerExpostEffect(Character enemy, EffectType type)
    {
        if (Match is not { Mode: LevelMode.Survival } match || match.GetPlayerCharacter(match.MyPlayerIndex) is not { } hero) return;
        if (!enemy.Alive || enemy.Camp == hero.Camp || enemy.IsVisible) return;
        float distance = Vec3.Distance(enemy.Position.vec3, hero.Position.vec3);
        int band = dists.FindIndex(limit => distance < limit);
        if (band < 0 || GetExposeCfgByType(type) is not { } kind || Root is not { } root) return;

        HUDExposeItem? mark = FindExposeItem(root, enemy);
        if (mark is not null && mark.Type == type)
        {
            if (Clock.GameTime - mark.StartTime >= IntervalTime) mark.InitInfo(kind, enemy);
            return;
        }
        mark?.OnEnd();
        if (band < kind.assetsPaths.Count) CreateExposeItem(kind.assetsPaths[band], root)?.InitInfo(kind, enemy);
    }

    Placement? Root => (exposeRoot ??= World.Find("Root-UI/Canvas_HorizontalGizmo/BattleExposeRoot")?.Placement).Live();

    ExposeItemCfg? GetExposeCfgByType(EffectType type) => allCfgs.Find(kind => kind.type == type);

    void OnSkillTrriger(SkillCondition? skill)
    {
        if (skill?.Owner is null) MDebug.LogError("CharacterCastPositiveSkill = > Error Skill " + skill);
        else if (skill.Define.isExposed) Trigger(skill.Owner, EffectType.UI_Skill);
    }

    /// <summary>Shows the mark that points to a character who has acted, unless the character is silenced: then the action makes no noise.</summary>
    /// <param name="error">Message for the log if nobody is known to have acted.</param>
    void Trigger(Character? character, EffectType type, string error = "")
    {
        if (GetExposeCfgByType(type) is not { isTrriger: true }) return;
        if (character is null) MDebug.LogError(error);
        else if (!character.IsStatsActive(CharacterStateType.Silenced)) TrrigerExpostEffect(character, type);
    }

    static HUDExposeItem? FindExposeItem(Placement root, Character owner)
    {
        foreach (Placement child in root.Children)
            if (child.Object is { Active: true } && child.Object.Get<HUDExposeItem>() is { } mark && mark.Owner == owner) return mark;
        return null;
    }

    static HUDExposeItem? CreateExposeItem(string path, Placement root)
    {
        var mark = PoolManager.Instance.Create<HUDExposeItem>(path, null, Vec3.Zero, Quat.Identity, root.Object, PoolSize);
        if (mark is null) MDebug.LogError("Scene object path :" + path + " is error!!");
        return mark;
    }
}
