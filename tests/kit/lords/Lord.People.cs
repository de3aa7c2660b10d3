using Common;

namespace TestKit.Lords;

public sealed partial class Lord
{
    /// <summary>The other lords, whose names this one knows from outside of the game.</summary>
    IEnumerable<Lord> others = [];

    public void Meet(IEnumerable<Lord> lords) => others = [.. lords.Where(lord => lord != this)];

    List<string> OtherNames => [.. others.Select(static lord => lord.Name)];

    /// <summary>
    /// Accepts or declines all friend requests, depending on the day. Ends a friendship if the lord has more than one.
    /// </summary>
    public void AnswerFriends()
    {
        foreach (var asking in Role.Table("friend_apply_rec").ToList())
            if (HasTime)
                Do(
                    Diary.Day % 2 == 0
                        ? FriendOrders.CS_FRIEND_DELETE_APPLY
                        : FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND,
                    Wide(asking.Text("player name"))
                );
        if (HasTime && Role.Table("friend_rec") is [_, var second, ..])
            Do(FriendOrders.CS_FRIEND_REQUEST_DELETE_FRIEND, Wide(second.Text("player name")));
    }
}
