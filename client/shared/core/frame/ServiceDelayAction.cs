namespace Ordovan.GameLogic.Utils
{
    /// <summary>Tells a service after some idle seconds to let go of its panel.</summary>
    public class ServiceDelayAction(IDelayDestroy handler, int delaytime)
    {
        readonly IDelayDestroy mHandler = handler;
        readonly int mDelaytime = delaytime;
        readonly string mTimerKey = "ServiceDelayAction_" + handler;
        bool bCooling;
        int mTimerCount;

        public void Start()
        {
            mTimerCount = 0;
            bCooling = true;
            Helper.Timer.DestroyTimer(mTimerKey);
            Helper.Timer.CreateCountTimer(mTimerKey, mDelaytime, OnUpdateHandler);
        }

        /// <summary>The service is in use again.</summary>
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
            if (bCooling && ++mTimerCount >= mDelaytime) DelayDestroy();
        }

        void DelayDestroy()
        {
            Helper.Timer.DestroyTimer(mTimerKey);
            if (!mHandler.Destroied) mHandler.DelayDestroy();
        }
    }
}

namespace Ordovan.Core.Interface
{
    public interface IDelayDestroy
    {
        bool Destroied { get; }
        void DelayDestroy();
    }
}
