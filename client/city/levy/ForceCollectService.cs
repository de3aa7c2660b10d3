namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of the services of both windows for levies. It keeps them up to date, and is about the city that the player
/// is in.
/// </summary>
public abstract class ForceCollectService<TPanel> : WindowService<TPanel>
    where TPanel : ForceCollectPanel, new()
{
    int levies;

    protected override void OnStart(VarStore? varStore)
    {
        levies = ForceCollect.mHadTimes;
        Receive(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_FORCE_COLLECT, args =>
        {
            var resource = (ResType)args.GetInt();
            var amount = args.GetInt();
            Shown?.PlayEffect(resource, amount);
        });
        Follow(RolePropertyManager.ForceCollectCount, OnCount);
        Follow(RolePropertyManager.NextForceCollectTime, () => Shown?.Fresh());
        Listen(EventDefine.OnCityBaseResChange, e =>
        {
            if (MainCityDataService.IsShown(e))
                Shown?.Fresh();
        });
    }

    /// <summary>Reports a successful levy. The number also changes when a new day resets it to 0.</summary>
    void OnCount()
    {
        if (ForceCollect.mHadTimes > levies)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ui_resForce_success"));
        levies = ForceCollect.mHadTimes;
        Shown?.Fresh();
    }
}
