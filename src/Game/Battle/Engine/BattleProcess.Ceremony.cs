namespace DravGame;

public sealed partial class BattleProcess
{
    /// <summary>Messages with which a ceremony (start effect, countdown and end effect of a match event) tells its panel what to show.</summary>
    public enum CeremonyMsgType { Init, Open_StartEffect, Close_StartEffect, UpdateCountDown, Open_EndEffect, Close_EndEffect }

    /// <summary>
    /// A ceremony (start effect, countdown, end effect) in progress. The panel that shows it fills in the UI objects; a start or end effect without one is
    /// skipped.
    /// </summary>
    public sealed class CeremonyCfgItem
    {
        /// <summary>Start of the ceremony in seconds of match time.</summary>
        public float startTime;

        public EffectItem startEffect = new();
        public CountDownItem countDown = new();
        public EffectItem endEffect = new();
        public SceneObject? UiRoot;
        public int CfgID;

        /// <summary>Handle of the timer that ends the ceremony's present stage.</summary>
        public int timer;

        /// <summary>True when the panel is ready to show the ceremony.</summary>
        public bool isInitUI;
    }

    public sealed class EffectItem
    {
        public SceneObject? UIRoot;

        /// <summary>Seconds for which the start or end effect of a ceremony is shown.</summary>
        public float duration;

        public string audioPath = "";

        internal bool IsValid => UIRoot.Live() is not null && duration > 0;
    }

    public sealed class CountDownItem
    {
        /// <summary>Length of a ceremony's countdown in whole seconds.</summary>
        public int duration;

        public SceneObject? UIRoot;

        /// <summary>The number that the ceremony's countdown shows at the moment.</summary>
        public int curTime;
    }
}
