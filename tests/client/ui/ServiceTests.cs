/*
 * Checks the order of steps that a single service accepts, and how UIServiceManager opens, closes,
 * restarts and queues services. Small services defined here record their calls or fail on purpose,
 * and the tests compare those records with what the manager was asked to do. Each test gets its
 * own manager, but the list TellingService.Shown is static and shared, so tests that read it clear
 * it first.
 */
using Ordovan.Core.Var;
using Ordovan.GameLogic.Service;
using TestKit;
using Xunit;

/// <summary>Tests of services, and of the manager that opens and closes those of windows.</summary>
public class ServiceTests : ErrorWatch
{
    public sealed class PlainService : BaseService
    {
        public string Calls { get; private set; } = "";

        protected override void OnCreate() => Calls += "create ";

        protected override void OnStart(VarStore? varStore) => Calls += "start ";

        protected override void OnStop() => Calls += "stop ";

        protected override void OnDestroy() => Calls += "destroy ";
    }

    /// <summary>
    /// Throws on every start, to show that the manager survives a failing service.
    /// </summary>
    public sealed class StubbornService : BaseService
    {
        protected override void OnStart(VarStore? varStore) => throw new InvalidOperationException("no");
    }

    public class TellingService : BaseService
    {
        /// <summary>
        /// Static, because the manager creates the services itself and the tests hold no instance.
        /// CelebratingService adds to the same list, and a start without arguments adds 0.
        /// </summary>
        public static List<int> Shown { get; } = [];

        protected override void OnStart(VarStore? varStore) => Shown.Add(varStore?.GetInt(0) ?? 0);
    }

    public sealed class CelebratingService : TellingService
    {
        /// <summary>
        /// Makes further openings wait until the current one has closed, where TellingService would
        /// show the new arguments at once.
        /// </summary>
        public override bool TakesTurns => true;
    }

    readonly UIServiceManager windows = new();

    public ServiceTests()
    {
        ServiceClasses.Add(typeof(PlainService));
        ServiceClasses.Add(typeof(StubbornService));
    }

    [Fact]
    public void A_service_refuses_steps_out_of_order()
    {
        // Start needs Create, Reset needs a running service, and Destroy needs a stopped one.
        // Refused calls return false and leave no trace in Calls. Reset adds "stop start ", and a
        // stopped service can start again without a new Create.
        var service = new PlainService();
        Assert.False(service.Start(null));
        Assert.True(service.Create());
        Assert.False(service.Reset());
        Assert.True(service.Start(null));
        Assert.False(service.Destroy());
        Assert.True(service.Reset());
        Assert.True(service.Stop());
        Assert.True(service.Start(null) && service.Stop() && service.Destroy());
        Assert.False(service.Stop());
        Assert.Equal("create start stop start stop start stop destroy ", service.Calls);
    }

    [Fact]
    public void The_back_key_closes_windows_in_turn_and_ground_windows_never()
    {
        windows.OpenGround<StubbornShell>();
        Assert.True(windows.Open(typeof(PlainService).FullName!));
        Assert.True(windows.StateRunning<PlainService>());
        Assert.True(windows.HasRunningService([typeof(StubbornShell)]));
        // The first Back ends PlainService and removes it from the manager. The second finds only
        // the ground window, returns false and leaves it running.
        Assert.True(windows.Back());
        Assert.Null(windows.Get<PlainService>());
        Assert.False(windows.Back());
        Assert.True(windows.StateRunning<StubbornShell>());
        Assert.False(windows.Open("NoSuchWindow"));
    }

    public sealed class StubbornShell : BaseService;

    [Fact]
    public void The_back_key_passes_over_windows_that_ended_some_other_way()
    {
        windows.Open<PlainService>();
        windows.Open<TellingService>();
        // TellingService was opened last but has already stopped, so a single Back must skip it
        // and reach PlainService.
        windows.Stop<TellingService>();
        Assert.True(windows.Back());
        Assert.False(windows.StateRunning<PlainService>());
        windows.Open<PlainService>();
        windows.StopAllService();
        Assert.False(windows.Back());
    }

    [Fact]
    public void An_open_window_shows_its_new_arguments_and_a_celebration_waits_for_its_turn()
    {
        TellingService.Shown.Clear();
        // Opening with equal arguments again doesn't restart the service, so 2, 2, 3 is shown as
        // 2, 3. The three openings still count as one window for Back, and the second Back returns
        // false.
        foreach (var level in new int[] { 2, 2, 3 })
            windows.Open<TellingService>(VarStores.Of(level));
        Assert.Equal([2, 3], TellingService.Shown);
        Assert.True(windows.Back());
        Assert.False(windows.Back());

        TellingService.Shown.Clear();
        // Only 2 starts at first, while 3 and 4 wait. Back ends 2 and starts 3, then Close ends 3
        // and starts 4, so both ways of closing must move the queue on.
        foreach (var level in new int[] { 2, 3, 4 })
            windows.Open<CelebratingService>(VarStores.Of(level));
        Assert.Equal([2], TellingService.Shown);
        Assert.True(windows.Back());
        windows.Close<CelebratingService>();
        Assert.Equal([2, 3, 4], TellingService.Shown);
        windows.CloseAllNormalUI();
        Assert.False(windows.StateRunning<CelebratingService>());
    }

    /// <summary>After a reconnect, a service must start again with the same arguments as the first time.</summary>
    [Fact]
    public void A_reset_keeps_the_arguments()
    {
        TellingService.Shown.Clear();
        var arguments = VarStores.Of(7);
        windows.Open<TellingService>(arguments);
        // Emptying the caller's store before the reset proves that the restart doesn't depend on
        // it: 7 must be shown a second time.
        arguments.Clear();
        Assert.True(windows.Reset<TellingService>());
        Assert.Equal([7, 7], TellingService.Shown);
    }

    [Fact]
    public void A_failing_service_is_logged_and_the_rest_goes_on()
    {
        // The expected error is announced before the opening that logs it. The exception from
        // OnStart doesn't reach the test, and stopping and destroying all services still succeed
        // afterwards.
        Expect("Start Failed . Exception = ");
        windows.Open<StubbornService>();
        windows.Open<PlainService>();
        Assert.True(windows.StopAllService());
        Assert.True(windows.DestroyAllService());
        Assert.Null(windows.Get<PlainService>());
    }
}
