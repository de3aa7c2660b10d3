namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which the player chooses a stratagem. Without arguments, the choice is for the declaration of war that
/// the player is preparing. To defend a city, pass false, the name of its alliance and its tile. The choice then goes
/// to the server at once.
/// </summary>
public sealed class StratagemPanelService : AllianceWindowService<StratagemPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP;

    bool mIsAttack;
    int mposX;
    int mposY;

    static StratagemDataService? Stratagems => API.DataService.Running<StratagemDataService>();

    /// <summary>
    /// The stratagem that the alliance already uses for this city, or null. Another one has to wait until it ends.
    /// </summary>
    public StratagemStateData? Running =>
        mIsAttack || WorldMapManager.Instance?.WorldBuild.GetBuildInfo(mposX, mposY) is not { } city
            ? null
            : Stratagems?.GetOwnStratagem(city.Coord);

    protected override void OnStart(VarStore? varStore)
    {
        var count = varStore?.GetCount() ?? 0;
        mIsAttack = count == 0 || varStore!.GetBool(0);
        (mposX, mposY) = count > 3 ? (varStore!.GetInt(2), varStore.GetInt(3)) : default;
        if (!mIsAttack)
            FollowBuilding(mposX, mposY, CloseIfCityIsTaken);
        if (Stratagems is not { } stratagems)
            return;
        stratagems.Changed.Add(Renew);
        AtEnd(() => stratagems.Changed.Remove(Renew));

        void Renew() => Shown?.ShowRunning();
    }

    /// <summary>Closes the window if another alliance has taken the city.</summary>
    void CloseIfCityIsTaken()
    {
        if (
            WorldMapManager.Instance.WorldBuild.GetBuildInfo(mposX, mposY) is not { } city
            || city.AllianceName == API.Role.GuildName
        )
            return;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UIWar_HolderGone", API.Role.GuildName, city.Name));
        Dismiss();
    }

    protected override void OnPanel(StratagemPanel panel)
    {
        panel.On(StratagemPanel.CLICK_ITEM_OK, chosen => Choose(chosen.GetInt(0)));
        panel.On(StratagemPanel.CLICK_ITEM_RANDOM, () => Choose(null));
    }

    /// <param name="id">The id of the stratagem, or null for a random one.</param>
    void Choose(int? id)
    {
        if (Running is { } running)
        {
            API.CommonUI.ShowSystemText(
                API.Text.GetUIString(
                    "UIWar_StratagemRuns",
                    running.Name,
                    Wording.Span(running.End - GameTime.GetServerTimestamp)
                )
            );
            return;
        }
        if (!mIsAttack)
            Helper.Net.Send(
                StratagemOrders.UseToDefend,
                new WideText(API.Role.GuildName),
                mposX,
                mposY,
                id is null ? 1 : 0,
                id ?? 0
            );
        else if (id is { } chosen)
            API.UIService.Running<DeclaWarPanelService>()?.SetStratagem(chosen);
        else
            API.UIService.Running<DeclaWarPanelService>()?.SetRandomStratagem();
        API.UIService.Close(this);
    }
}
