namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which the player chooses a stratagem. Without arguments, the choice is for the declaration of war that
/// the player is preparing. With them, it is for the defence of a city and goes to the server immediately.
/// </summary>
public sealed class StratagemPanelService : AllianceWindowService<StratagemPanel>
{
    /// <summary>The tile of the city that the stratagem is to defend.</summary>
    public sealed record Arguments(int X, int Y);

    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP;

    bool mIsAttack;
    int mposX;
    int mposY;

    static StratagemDataService? Stratagems => API.DataService.Running<StratagemDataService>();

    /// <summary>
    /// The stratagem that the alliance already uses for this city, or null. Another one has to wait until it ends.
    /// </summary>
    StratagemStateData? RunningStratagem =>
        mIsAttack || WorldMapManager.Instance?.WorldBuild.GetBuildInfo(mposX, mposY) is not { } city
            ? null
            : Stratagems?.GetOwnStratagem(city.Coord);

    protected override void OnStart(VarStore? varStore)
    {
        var city = varStore?.Get<Arguments>();
        mIsAttack = city is null;
        mposX = city?.X ?? 0;
        mposY = city?.Y ?? 0;
        if (!mIsAttack)
            FollowBuilding(mposX, mposY, CloseIfCityIsTaken);
        Listen(Stratagems?.Changed, () => Shown?.Show(mIsAttack, RunningStratagem));
    }

    protected override void OnShown(StratagemPanel panel) => panel.Show(mIsAttack, RunningStratagem);

    /// <summary>Closes the window if another alliance has taken the city.</summary>
    void CloseIfCityIsTaken()
    {
        if (
            WorldMapManager.Instance.WorldBuild.GetBuildInfo(mposX, mposY) is not { } city
            || city.AllianceName == API.Role.GuildName
        )
            return;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UIWar_HolderGone", API.Role.GuildName, city.Name));
        RequestClose();
    }

    protected override void OnPanel(StratagemPanel panel)
    {
        panel.On<int>(StratagemPanel.CLICK_ITEM_OK, id => Choose(id));
        panel.On(StratagemPanel.CLICK_ITEM_RANDOM, () => Choose(null));
    }

    /// <summary>
    /// Sends the player's choice to the server, or passes it to the window for declaring war. Refuses if the alliance
    /// already uses a stratagem for this city.
    /// </summary>
    /// <param name="id">The id of the stratagem, or null for a random one.</param>
    void Choose(int? id)
    {
        if (RunningStratagem is { } running)
        {
            API.CommonUI.ShowSystemText(
                API.Text.GetUIString(
                    StratagemRules.AlreadyInUse,
                    running.Name,
                    Wording.Duration(running.End - GameTime.GetServerTimestamp)
                )
            );
            return;
        }
        if (!mIsAttack)
            Helper.Net.Send(
                StratagemOrders.UseToDefend,
                new UseStratagem
                {
                    Alliance = API.Role.GuildName,
                    X = mposX,
                    Y = mposY,
                    IsRandom = id is null,
                    Stratagem = id ?? 0,
                }
            );
        else if (id is { } chosen)
            API.UIService.Running<DeclaWarPanelService>()?.SetStratagem(chosen);
        else
            API.UIService.Running<DeclaWarPanelService>()?.SetRandomStratagem();
        API.UIService.Close(this);
    }
}
