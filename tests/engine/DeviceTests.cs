using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Text;
using Engine;
using TestKit;
using Xunit;

public class DeviceTests : ErrorWatch
{
    readonly string folder = Directory.CreateTempSubdirectory("ordovan-user").FullName;

    public DeviceTests() => Boot();

    void Boot() => GameLoop.Boot(new EngineOptions { UserFolder = folder });

    public override void Dispose()
    {
        GameLoop.Close();
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    [Fact]
    public void Settings_outlive_the_program_and_a_damaged_file()
    {
        Prefs.Set("volume", 0.5f);
        Prefs.Set("name", "Åsa");
        Prefs.Set("age", 7);
        Boot();
        Assert.Equal(
            (0.5f, "Åsa", 7, 1),
            (
                Prefs.Get("volume", fallback: 0f),
                Prefs.Get("name", fallback: ""),
                Prefs.Get("age", fallback: 0),
                Prefs.Get("name", fallback: 1)
            )
        );
        Prefs.Remove("age");
        Assert.False(Prefs.Has("age"));
        GameLoop.Close();
        File.WriteAllText(Path.Combine(folder, "prefs.json"), "{ \"volume\": 0.");
        Boot();
        Assert.Equal(1f, Prefs.Get("volume", fallback: 1f));
        Assert.NotEmpty(Directory.GetFiles(folder, "*.damaged"));
    }

    [Fact]
    public void Only_one_program_can_use_a_user_folder()
    {
        using (var first = FolderLock.Take(folder))
            Assert.True(first is not null && FolderLock.Take(folder) is null);
        using var next = FolderLock.Take(folder);
        Assert.NotNull(next);
    }

    [Fact]
    public void A_press_and_its_release_never_share_a_frame()
    {
        Input.Feed(
            new Touch(Finger: 0, new(5, 5), Delta: default, TouchPhase.Began),
            new Touch(Finger: 0, new(9, 5), Delta: default, TouchPhase.Moved),
            new Touch(Finger: 0, new(9, 5), Delta: default, TouchPhase.Ended)
        );
        var seen = new List<string>();
        for (var i = 0; i < 4; i++)
        {
            GameLoop.Step(0.01f);
            var touch = Input.Touches.Count > 0 ? $"{Input.Touches[0].Phase} {Input.Touches[0].Delta.X}" : "none";
            seen.Add(
                $"{touch} {(Input.Down(button: 0) ? "down" : "")}{(Input.Held(button: 0) ? "held" : "")}{(Input.Up(button: 0) ? "up" : "")}"
            );
        }
        Assert.Equal(["Began 0 downheld", "Ended 4 up", "none ", "none "], seen);
        Assert.Equal(new Vector2(9, 5), Input.Pointer);
    }

    [Fact]
    public void Quitting_can_be_refused()
    {
        var guard = new SceneObject("guard").Add<Guard>();
        Host.Quit();
        GameLoop.Step(0.1f);
        Assert.False(GameLoop.Ended);
        guard.Agrees = true;
        Host.ReportPause(paused: true);
        Host.Quit();
        GameLoop.Step(0.1f);
        Assert.True(GameLoop.Ended && guard.Paused);
    }

    class Guard : Component
    {
        public bool Agrees;
        public bool Paused;

        protected override bool WhenQuitting() => Agrees;

        protected override void WhenPaused(bool paused) => Paused = paused;
    }

    [Fact]
    public async Task Web_answers_arrive_in_a_frame()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var address = $"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/";
        var serving = Task.Run(() =>
        {
            foreach (var answer in new[] { "200 OK", "404 Not Found" })
            {
                using var client = server.AcceptTcpClient();
                var stream = client.GetStream();
                var head = new byte[4096];
                var text = Encoding.ASCII.GetString(head, 0, stream.Read(head));
                stream.Write(
                    Encoding.ASCII.GetBytes(
                        $"HTTP/1.1 {answer}\r\nContent-Length: 4\r\nConnection: close\r\n\r\n{text[..4]}"
                    )
                );
            }
        });
        Assert.Equal("POST", Encoding.ASCII.GetString((byte[])Wait(Web.Post(address, [1, 2])).Result!));
        Assert.StartsWith("404", Wait(Web.Get(address)).Error);
        Assert.NotEqual("", Wait(Web.Get("file:///etc/passwd")).Error);
        await serving;

        static Request Wait(Request request)
        {
            Assert.True(
                SpinWait.SpinUntil(
                    () =>
                    {
                        GameLoop.Step(0.01f);
                        return request.Done;
                    },
                    TimeSpan.FromSeconds(60)
                )
            );
            return request;
        }
    }
}
