using System.Globalization;
using Ordovan.GameLogic.Net;

/// <summary>A new player does what the tutorial shows him, and nothing else.</summary>
public sealed class GuideJourney : ServerJourney
{
    const int Castle = 1003;

    static GuideDataService Guide => API.DataService.Get<GuideDataService>()!;
    static TaskDataService Tasks => API.DataService.Get<TaskDataService>()!;
    static int MainTask => Tasks.GetTaskData(TaskTypes.TASK_TYPE_MAIN)?.Keys.FirstOrDefault() ?? 0;

    void Begin()
    {
        Newcomer.Arrive(Player, guided: true);
        Player.Until("MainPanel");
    }

    /// <summary>Touches what is shown, as soon as it can be touched.</summary>
    /// <returns>The guide and its step.</returns>
    (int Guide, int Step) Obey()
    {
        Player.Until(() => SceneView.Find("DialoguePanel/Mask") is not null || SceneView.Find("GuidePanel/parent") is { Transform.Count: > 0 } && SceneView.Find("GuidePanel/DisableMask") is null,
            $"The guide shows nothing, at {Guide.mGuideID}, {Guide.mGuideStep}");
        var at = (Guide.mGuideID, Guide.mGuideStep);
        Player.Wait(0.4);
        if (SceneView.Find("DialoguePanel/Mask") is not null) Player.Tap($"{Screen.Width / 2},{Screen.Height / 3}");
        else
        {
            var middle = Hand.Middle(SceneView.Find("GuidePanel/parent")!.Transform[0].Owner);
            Player.Tap(string.Create(CultureInfo.InvariantCulture, $"{middle.X},{Screen.Height - middle.Y}"));
        }
        Player.Until(() => (Guide.mGuideID, Guide.mGuideStep) != at || SceneView.Find("DialoguePanel/Mask") is not null, $"What the guide shows cannot be touched, at {at}");
        return at;
    }

    [Fact]
    public void A_new_player_is_led_to_his_first_reward()
    {
        Begin();
        while (MainTask is 0 or Castle)
        {
            Obey();
            Player.Wait(0.3);
        }
        Assert.False(Guide.HasGuide());
    }
}
