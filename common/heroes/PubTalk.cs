using System.Globalization;

namespace Common;

/// <summary>
/// One exchange between the player and a guest of the pub. The server stores the conversation as a text in the guest's
/// row, from which the client shows it.
/// </summary>
/// <param name="Topic">The thing that the player has said or given, by its id in the table "InteractiveType".</param>
/// <param name="Stake">The stake that the player has chosen in a game, by the ids of the same table, or 0.</param>
/// <param name="Errand">The task that the guest asks for, or 0.</param>
/// <param name="Answer">The player's answer to the offer of a game, or to the request for an errand.</param>
/// <param name="Trust">How much the guest trusted the player after the exchange.</param>
/// <param name="Gift">The item that the guest gave the player, or empty.</param>
/// <param name="Money">The kind of money that the player won in a game, or 0.</param>
public sealed record PubTalk(
    int Topic,
    int Stake = 0,
    int Errand = 0,
    INTERACT_STATE Answer = INTERACT_STATE.PUB_INTERACT_STATUS_NONE,
    int Trust = 0,
    string Gift = "",
    int GiftCount = 0,
    int Money = 0,
    long Won = 0
)
{
    const int ValueCount = 9;

    /// <summary>Whether the guest is waiting for the player's answer.</summary>
    public bool IsOpen => Answer == INTERACT_STATE.PUB_INTERACT_STATUS_START;

    /// <summary>
    /// Returns how many exchanges count towards <see cref="PubRules.ExchangesUntilLeaving"/>. Open and refused offers
    /// don't.
    /// </summary>
    public static int CountExchanges(IEnumerable<PubTalk> conversation) =>
        conversation.Count(static talk =>
            talk.Answer is INTERACT_STATE.PUB_INTERACT_STATUS_NONE or INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT
        );

    /// <summary>Returns the text in which the server stores the conversation.</summary>
    public static string Write(IEnumerable<PubTalk> conversation) =>
        string.Join(
            ';',
            conversation.Select(static talk =>
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{talk.Topic}:{talk.Stake}:{talk.Errand}:{(int)talk.Answer}:{talk.Trust}:{talk.Gift}:{talk.GiftCount}:{talk.Money}:{talk.Won}"
                )
            )
        );

    /// <summary>Reads a conversation. Incomplete entries are left out.</summary>
    public static List<PubTalk> Read(string conversation) =>
        [
            .. conversation
                .Split(';', StringSplitOptions.RemoveEmptyEntries)
                .Select(static entry => entry.Split(':'))
                .Where(static values => values.Length >= ValueCount)
                .Select(static values => new PubTalk(
                    Topic: Numbers.Read(values[0]),
                    Stake: Numbers.Read(values[1]),
                    Errand: Numbers.Read(values[2]),
                    Answer: (INTERACT_STATE)Numbers.Read(values[3]),
                    Trust: Numbers.Read(values[4]),
                    Gift: values[5],
                    GiftCount: Numbers.Read(values[6]),
                    Money: Numbers.Read(values[7]),
                    Won: Numbers.Read(values[8])
                )),
        ];
}
