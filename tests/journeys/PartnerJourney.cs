using Ordovan.Launch.Helpers;

/// <summary>Base class of journeys in editions where a partner, such as a store, keeps the players' accounts.</summary>
public abstract class PartnerJourney : ServerJourney
{
    protected const string Enter = "LoginPanel/UI/ChildLoginPanel/Enter";
    protected const string Box = "MessagePanel/hideNode/Bg";

    private protected StandInPartner Partner { get; }

    private protected PartnerJourney(StandInPartner partner, params string[] options)
        : base(
            new LocalServer(
                new()
                {
                    Places = Game.RunningGame.CreatePlaces(),
                    FixedTime = Noon,
                    Partner = partner,
                    Log = partner.Log.Add,
                }
            ),
            options
        ) => Partner = partner;

    protected void PressEnter()
    {
        Player.Until(Enter);
        // Wait until another press of the button counts.
        Player.Wait(5.1);
        Player.Tap(Enter);
    }

    protected void CreateRole(string name)
    {
        Newcomer.WaitForForm(Player);
        Newcomer.FoundCity(Player, name);
        Player.Until("MainPanel/LeftTopPart/Role");
    }

    protected void WaitForText(string text, string picture)
    {
        Player.Until(() => SceneView.Tree().Contains(text, StringComparison.Ordinal), $"\"{text}\" does not show");
        Picture(picture);
    }

    /// <summary>Ends the journey, and checks that no log contains a ticket or a phone number.</summary>
    public override void Dispose()
    {
        string[] lines =
        [
            .. LogHelper.NormalLogList,
            .. LogHelper.WarningLogList,
            .. LogHelper.ErrorLogList,
            .. Partner.Log,
        ];
        base.Dispose();
        Assert.Contains(lines, static line => line.Contains("login: Partner Anna"));
        Assert.DoesNotContain(lines, line =>
            line.Contains(StandInPartner.Secret) || line.Contains("01701") || line.Contains("01702")
        );
    }
}
