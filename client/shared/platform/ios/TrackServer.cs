/*
 * Gives the game one method per tracking event, from start and login to purchases and crash data,
 * so that callers can report events without checking whether tracking is on. Each body is empty:
 * the methods keep no state, depend on no order of calls and return nothing that a caller could
 * test.
 */
namespace Ordovan.Core.Helpers;

/// <summary>Tracking on iOS. It is switched off, so nothing is sent.</summary>
public static partial class TrackServeriOS
{
    /// <summary>
    /// Several arguments are packed into a new array, but a single null literal makes args itself
    /// null. A body that reads args has to allow for both, and for an empty array.
    /// </summary>
    public static void iOSTrackAdsOnStart(params object?[] args) { }

    public static void iOSTrackAdsOnStop(params object?[] args) { }

    public static void iOSTrackAdsEvent(params object?[] args) { }

    public static void iOSTrackActionInit(params object?[] args) { }

    public static void iOSTrackActionOnStart(params object?[] args) { }

    public static void iOSTrackActionOnStop(params object?[] args) { }

    public static void iOSTrackEngineStart(params object?[] args) { }

    public static void iOSTrackInitChannel(params object?[] args) { }

    public static void iOSTrackActionActivate(params object?[] args) { }

    public static void iOSTrackActionLaunch(params object?[] args) { }

    public static void iOSTrackUpdateResSuccess(params object?[] args) { }

    public static void iOSTrackActionLoadResource(params object?[] args) { }

    public static void iOSTrackActionCreateRole(params object?[] args) { }

    public static void iOSTrackActionLogin(params object?[] args) { }

    public static void iOSTrackEnterGame(params object?[] args) { }

    public static void iOSTrackActionExit(params object?[] args) { }

    public static void iOSTrackActionOffLine(params object?[] args) { }

    public static void iOSTrackCrashInit(params object?[] args) { }

    public static void iOSTrackCrashSetAccount(params object?[] args) { }

    public static void iOSTrackCrashhSetRoleName(params object?[] args) { }

    public static void iOSTrackCrashSetSceneId(params object?[] args) { }

    public static void iOSChannelTrackCreateRole(params object?[] args) { }

    public static void iOSChannelTrackPurchase(params object?[] args) { }
}
