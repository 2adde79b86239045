using System.Globalization;
using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <summary>
/// Mark of a monster generator. It shows the living monster, or the seconds until the next one. If there is no countdown, it shows that the monster has fallen,
/// as soon as the player's side has seen the spot.
/// </summary>
public sealed class MonsterIndicator : BaseIndicator
{
    const float NoCountDown = -1;

    public Image imgIcon = null!, imgDieIcon = null!;
    public Text textTime = null!;

    /// <summary>Effect on the map that plays when a monster appears.</summary>
    public SceneObject? effect;

    MonsterGenerator? curGen;
    float maxVisionRange = 12, lastLeftTime = NoCountDown;
    bool needShowDieIcon;

    public Character? curMonster { get; private set; }

    Vec3 Spot => (curMonster?.Position ?? curGen!.GetCurEffectPos()).vec3;

    public void Init(int genID, Character? monster, SmallMapMgr curMgr, MonsterGenerator curGen)
    {
        this.curGen = curGen;
        maxVisionRange = GameConst.MonsterIconVision.Number;
        needShowDieIcon = false;
        lastLeftTime = NoCountDown;
        curMonster = monster;
        SmallMapManager = curMgr;

        Show(isAlive: true);
        textTime.Object.Active = false;
        if (curGen.smallMapIcom.Live() is { } icon)
        {
            imgIcon.Sprite = icon;
            imgIcon.Colour = curGen.smallMapIcomColor;
        }
        PutAt(Spot);
        effect.Restart();
        // The label with the seconds until the next monster moves to a parent that stays upright while the map turns.
        textTime.Placement.SetParent(curMgr.MonsterCountDownRoot);
    }

    public void DieMonster()
    {
        if (curGen is not { isShowCountDownTime: true } generator)
        {
            textTime.Object.Active = false;
            needShowDieIcon = true;
            lastLeftTime = NoCountDown;
            return;
        }
        imgIcon.Object.Active = false;
        lastLeftTime = generator switch
        {
            FixedTimeMonsterGenerator at => at.GetNextSpawnTimes(),
            RespawnMonsterGenerator after => after.RespawnCdTime,
            _ => NoCountDown,
        };
        if (lastLeftTime >= 0) lastLeftTime += LockstepManager.CountdownLead;
        ShowTime(lastLeftTime);
    }

    public override void OnFrame()
    {
        if (IsInBigMap) base.OnFrame();
        else if (lastLeftTime >= 0)
        {
            float left = lastLeftTime - LockstepManager.CountdownStep;
            if ((int)left != (int)lastLeftTime || left < 0) ShowTime(left);
            lastLeftTime = left;
        }
    }

    public override void DoUpdate(float dt)
    {
        if (IsInBigMap || !needShowDieIcon || curGen is not { } generator) return;
        if (curMonster is { } fallen && !IndicatorUtility.IsIndicatorInPlayerVision(fallen.EyePos, maxVisionRange)) return;
        if (generator.mosterDieIcon.Live() is { } icon)
        {
            imgDieIcon.Sprite = icon;
            imgDieIcon.Colour = generator.monsterDieColor;
        }
        Show(isAlive: false);
        needShowDieIcon = false;
    }

    public override BaseIndicator CreateBigMapInstance(BigMapMgr bigMap, float smallMapBgRotation)
    {
        var copy = (MonsterIndicator)base.CreateBigMapInstance(bigMap, smallMapBgRotation);
        (copy.SmallMapManager, copy.curMonster, copy.curGen) = (SmallMapManager, curMonster, curGen);
        copy.PutAt(copy.Spot);
        return copy;
    }

    void Show(bool isAlive)
    {
        imgIcon.Object.Active = isAlive;
        imgDieIcon.Object.Active = !isAlive;
    }

    void ShowTime(float seconds)
    {
        textTime.Object.Active = seconds >= 0;
        if (seconds >= 0) textTime.Content = ((int)seconds).ToString(CultureInfo.InvariantCulture);
    }
}
