using Ordovan.Core.Helpers;

namespace Ordovan.Launch;

/// <summary>
/// A library has static fields of its own, so it is told what the installed program was started with. Both may be of different versions: the order
/// stays, and what is new comes last.
/// </summary>
static class HandOver
{
    const string Place = "Started";

    public static void Give() => AppContext.SetData(Place, (object[])
        [NamedHost.Name, NamedHost.Port, KitOwner.StartAddressId, LaunchInfo.bGM, (int)LaunchInfo.Edition.Channel, LaunchInfo.Edition.Abroad, QQMsgHelper.Told]);

    /// <returns>False when there is nothing: this is the installed program, or goes on as it began.</returns>
    public static bool Take()
    {
        if (AppContext.GetData(Place) is not object[] given) return false;
        AppContext.SetData(Place, null);
        (NamedHost.Name, NamedHost.Port, KitOwner.StartAddressId) = ((string)given[0], (int)given[1], (string)given[2]);
        (LaunchInfo.bGM, LaunchInfo.Edition) = ((bool)given[3], new((ChannelVersion)given[4], (bool)given[5]));
        QQMsgHelper.Told = (IReadOnlyList<string>)given[6];
        return true;
    }
}
