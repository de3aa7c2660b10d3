/// <summary>Tests the commands of ./drive on a scene of their own.</summary>
public sealed class DriverTests : ErrorWatch
{
    /// <summary>
    /// The size matters to the test: the middle is at 100,50, so the button that is placed 50 to
    /// the right of it lies around 150,50, where the second tap goes.
    /// </summary>
    readonly GameWindow window = new("Drive", 200, 100, offScreen: true);
    readonly Driver driver;
    readonly SceneObject panel;
    int pressed;

    public DriverTests()
    {
        GameLoop.Boot(new EngineOptions { Graphics = window.Graphics });
        driver = new Driver();
        panel = new SceneObject("Panel");
        panel.Add<Canvas>();
        Make("Go", 50).Add<Button>().Clicked.Add(() => pressed++);
        var input = Make("Input", -50).Add<InputField>();
        input.Label = new SceneObject("Text", input.Transform).Add<Label>();
    }

    /// <summary>
    /// Takes things down in the reverse order of the constructor: the window goes after the game
    /// loop, which was booted with its graphics.
    /// </summary>
    public override void Dispose()
    {
        driver.Dispose();
        GameLoop.Close();
        window.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Makes a child of the panel, 80 by 40 in size and moved sideways by x. At 50 and -50 the two
    /// boxes don't overlap.
    /// </summary>
    SceneObject Make(string name, float x)
    {
        var o = new SceneObject(name, panel.Transform);
        o.Add<Picture>().Box.Size = new(80, 40);
        ((CanvasRect)o.Transform).AnchoredPosition = new(x, 0);
        return o;
    }

    [Fact]
    public void The_driver_plays_the_game_by_commands()
    {
        driver.Do("until Panel/Go");
        driver.Do("tap Go");
        driver.Do("tap 150,50");
        Assert.Equal(2, pressed);
        driver.Do("tap Panel/Input");
        driver.Do("type two words");
        // Deletes the last word but keeps the space before it, so "two words" becomes "two ". The
        // tree indents by two spaces per level, hence four for the text inside Input.
        driver.Do("key ctrl+backspace");
        Assert.Contains("    Text [Label] \"two \"\n", driver.Do("tree Panel"));

        var file = Path.Combine(GameData.Folder, "../journeys", "driver.png");
        driver.Do("shot " + file);
        Assert.Equal(200, Texture.FromFile(File.ReadAllBytes(file)).Width);
    }

    sealed class Window;

    [Fact]
    public void The_tree_names_the_class_of_each_window()
    {
        Layouts.Bind(new Window(), panel);
        Assert.StartsWith("Panel [Canvas] <- class Window\n", driver.Do("tree Panel"));
    }

    /// <summary>
    /// Each case runs on a fresh scene, so no field has the focus when "type" is tried.
    /// </summary>
    [Theory]
    [InlineData("tap Gone", "Nothing active is called \"Gone\"")]
    [InlineData("type words", "No input field has the focus")]
    [InlineData("fly", "There is no command")]
    public void Impossible_commands_say_why(string line, string answer) =>
        Assert.StartsWith(answer, Assert.Throws<DriveException>(() => driver.Do(line)).Message);

    [Fact]
    public void Waiting_ends_when_the_game_logs_an_error()
    {
        Expect("broken");
        // The error is posted to the loop, so that it is logged while "until" is already waiting.
        // Nothing is called "Never", so the wait can't end by success.
        GameLoop.Post(() => Log.Error("broken"));
        Assert.Contains("broken", Assert.Throws<DriveException>(() => driver.Do("until Never")).Message);
        Assert.Equal("Error: broken\n", driver.Do("log"));
    }
}
