using Ordovan.GameLogic.Service;
using Ordovan.Core.Var;
using TestKit;
using Xunit;

public class ServiceTests : ErrorWatch
{
    public sealed class PlainService : BaseService;

    public sealed class StubbornService : BaseService
    {
        public override bool Start(VarStore? varStore) => throw new InvalidOperationException("no");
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
    }

    [Fact]
    public void The_back_key_closes_windows_in_turn_and_ground_windows_never()
    {
        windows.OpenGround<StubbornShell>();
        Assert.True(windows.Open(typeof(PlainService).FullName!));
        Assert.True(windows.StateRunning<PlainService>());
        Assert.True(windows.HasRunningService([typeof(StubbornShell)]));
        Assert.True(windows.Back());
        Assert.Null(windows.Get<PlainService>());
        Assert.False(windows.Back());
        Assert.True(windows.StateRunning<StubbornShell>());
        Assert.False(windows.Open("NoSuchWindow"));
    }
    public sealed class StubbornShell : BaseService;

    [Fact]
    public void A_failing_service_is_logged_and_the_rest_goes_on()
    {
        Expect("Start Failed . Exception = ");
        windows.Open<StubbornService>();
        windows.Open<PlainService>();
        Assert.True(windows.StopAllService());
        Assert.True(windows.DestroyAllService());
        Assert.Null(windows.Get<PlainService>());
    }
}
