/*
 * Connects the office window with the server in both directions. OnStart registers handlers for
 * the server's answers and requests the first data, while OnPanel turns the panel's events into
 * orders. No state is kept here: answers go straight to the panel through Shown, and changes to
 * offices or rights become visible through lists that are requested again afterwards.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The window with the alliance's offices and their rights.</summary>
public sealed class AllianceAuthorService : AllianceWindowService<AllianceAuthor>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    protected override void OnStart(VarStore? varStore)
    {
        Receive<OfficeList>(AllianceAnswers.SC_GUILD_RESPONSE_POS_INFO, OnResponsePosInfo);
        Receive<OfficeRightList>(AllianceAnswers.SC_GUILD_RESPONSE_POS_RIGHT, OnResponsePosRight);
        // This handler takes no content from the answer, so the panel has to query the rights
        // again to show the change.
        Receive(AllianceAnswers.SC_GUILD_MODIFY_PRIV, () => Shown?.QueryRights());
        Receive<OfficeCreated>(AllianceAnswers.SC_GUILD_CREATE_POS, OnOfficeCreated);
        FollowSuccess(RequestOffices, AllianceAnswers.SC_GUILD_DELETE_POS);
        // A higher alliance level allows more offices.
        Receive(AllianceAnswers.SC_GUILD_GUILD_INFO, () => Shown?.ShowIfOfficeCanBeCreated());
        FollowAlliance(RequestOffices);
        Request(RequestOffices);
        Request(AllianceService.AskForOverview);
    }

    protected override void OnPanel(AllianceAuthor panel)
    {
        // The rights arrive later in OnResponsePosRight, which hands the panel the office's id
        // along with them.
        panel.On<int>(AllianceAuthor.OfficeSelected, static office =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_RIGHT, office)
        );
        panel.On<ChangeOfficeRights>(AllianceAuthor.RightsChanged, static change =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_MODIFY_PRIV, change)
        );
        panel.On<string>(AllianceAuthor.OfficeNamed, static name =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_CREATE_POS, new WideText(name))
        );
        panel.On<int>(AllianceAuthor.OfficeDeleted, static office =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_DELETE_POS, office)
        );
    }

    static void RequestOffices() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_INFO);

    void OnOfficeCreated(OfficeCreated created)
    {
        // An answer that isn't done leaves the panel and its list as they are.
        if (!created.IsDone)
            return;
        Shown?.OnOfficeCreated(created.Office);
        // The rows, with their names and holders, are built in OnResponsePosInfo, so a new list is
        // needed to include the new office.
        RequestOffices();
    }

    /// <summary>Shows the alliance's offices.</summary>
    void OnResponsePosInfo(OfficeList list) =>
        Shown?.InsertPositionItems(
            list.Offices.ConvertAll(static office =>
                AllianceAuthor.PositionCellInfo.From(office.Id, office.Name, office.IsCustom, office.Holder)
            )
        );

    /// <summary>Shows which rights an office has.</summary>
    void OnResponsePosRight(OfficeRightList rights) =>
        Shown?.OnResponsePrivRight(rights.Office, [.. rights.Rights.Select(static right => Tolerant.Int(right))]);
}
