namespace Ordovan.GameLogic.Utils
{
    /// <summary>
    /// A countdown after which a service destroys its panel, because it hasn't been used for some seconds.
    /// </summary>
    public class ServiceDelayAction(IDelayDestroy handler, int delaytime)
    {
        readonly IDelayDestroy mHandler = handler;
        readonly int mDelaytime = delaytime;
        readonly string mTimerKey = "ServiceDelayAction_" + handler;
        bool bCooling;
        int mTimerCount;

        /// <summary>Starts the countdown, or restarts it if it is already running.</summary>
        public void Start()
        {
            mTimerCount = 0;
            bCooling = true;
            Helper.Timer.DestroyTimer(mTimerKey);
            Helper.Timer.CreateCountTimer(mTimerKey, mDelaytime, OnUpdateHandler);
        }

        /// <summary>Stops the countdown, because the service is in use again.</summary>
        public void Reset()
        {
            mTimerCount = 0;
            bCooling = false;
        }

        public virtual void Destroy()
        {
            Reset();
            Helper.Timer.DestroyTimer(mTimerKey);
        }

        void OnUpdateHandler(int iCount, VarStore? varStore)
        {
            if (bCooling && ++mTimerCount >= mDelaytime)
                DelayDestroy();
        }

        void DelayDestroy()
        {
            Helper.Timer.DestroyTimer(mTimerKey);
            if (!mHandler.Destroied)
                mHandler.DelayDestroy();
        }
    }
}

namespace Ordovan.Core.Interface
{
    /// <summary>A service whose panel is destroyed after it hasn't been used for some time.</summary>
    public interface IDelayDestroy
    {
        bool Destroied { get; }
        void DelayDestroy();
    }
}
