namespace DravGame;

public sealed partial class BattleProcess
{
    /// <summary>What the panel is asked to do with a ceremony.</summary>
    public enum CeremonyMsgType { Init, Open_StartEffect, Close_StartEffect, UpdateCountDown, Open_EndEffect, Close_EndEffect }

    /// <summary>A ceremony being played. The panel hangs its objects in; without them nothing is to be seen, and a stage is left out.</summary>
    public sealed class CeremonyCfgItem
    {
        /// <summary>Seconds of the match.</summary>
        public float startTime;

        public EffectItem startEffect = new();
        public CountDownItem countDown = new();
        public EffectItem endEffect = new();
        public SceneObject? UiRoot;
        public int CfgID;

        /// <summary>Handle of the timer of the present stage.</summary>
        public int timer;

        /// <summary>The panel is ready for it.</summary>
        public bool isInitUI;
    }

    public sealed class EffectItem
    {
        public SceneObject? UIRoot;

        /// <summary>Seconds.</summary>
        public float duration;

        public string audioPath = "";

        internal bool IsValid => UIRoot.Live() is not null && duration > 0;
    }

    public sealed class CountDownItem
    {
        /// <summary>Whole seconds.</summary>
        public int duration;

        public SceneObject? UIRoot;

        /// <summary>The number shown.</summary>
        public int curTime;
    }
}
