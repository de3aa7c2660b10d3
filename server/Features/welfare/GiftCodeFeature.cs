using Common;

namespace Server.Features;

/// <summary>Gift codes. Each player can use a code once, and gets the gift by mail.</summary>
sealed class GiftCodeFeature(LocalServer server) : IFeature
{
    public void Register(Router router) => router.On<string>(ChargeNetStateType.CS_PAY_EXCHANGE_ITEM_CARD, UseCode);

    void UseCode(Session session, string typedCode)
    {
        var usedCodes = session.Role.UsedGiftCodes;
        // Ignore spaces around the code, which players may have copied with it.
        var code = TypedText.Fold(typedCode.Trim());
        if (GameTables.Get<GiftCodeConfig>().Find("Code", code) is not { } gift)
            session.Refuse("CDKExchange002"); // "This code is not known here."
        else if (usedCodes.Exists(used => used.Code == code))
            session.Refuse("CDKExchange003"); // "You have already had this gift."
        else
        {
            usedCodes.Add(new() { Code = code });
            Mails.Send(
                session.Me,
                "Letter_GiftCode",
                "Letter_GiftCodeText",
                session.Clock.Now,
                [.. Rewards.Of(gift.RewardID)]
            );
            News.TellIfOnline(server, session.Me, "CDKExchange004"); // "A letter with your gift has arrived."
        }
    }
}
