namespace Ordovan.GameLogic.Service;

/// <summary>
/// A request that must not be sent twice, such as a purchase or a promotion, or on terms that the player hasn't seen.
/// An offer is described by any value that changes when the request succeeds, such as the number of purchases today, or
/// an item with its price.
/// </summary>
public sealed class SingleRequest : EventDispatcher
{
    const float MaxSeconds = 10;

    readonly List<Button> buttons = [];
    readonly Subscriptions subscriptions = new();
    readonly float endTime = GameTime.Time + MaxSeconds;

    /// <summary>
    /// Sends a request and disables its buttons until the offer has changed, because then the answer has arrived. The
    /// buttons are also enabled again when the server shows a message, such as a refusal, and after ten seconds.
    /// </summary>
    /// <param name="offerPart">The button, or the part of a window whose buttons all belong to the offer.</param>
    /// <param name="offer">Returns the value that changes when the request succeeds.</param>
    /// <param name="sound">Played when the offer has changed, which means that the request was successful.</param>
    public static void Send<TOffer>(SceneObject? offerPart, Func<TOffer> offer, Action send, string sound = "")
    {
        _ = new SingleRequest(offerPart, RememberOffer(offer), sound);
        send();
    }

    /// <summary>
    /// Asks the player for confirmation. The question closes when the offer changes, so that they only agree to what
    /// they have read.
    /// </summary>
    /// <param name="title">The key of the title, which says what the question is about. Usually the text of the button
    /// that the player has clicked.</param>
    /// <param name="offer">Returns the value that the question is about, such as a price.</param>
    /// <param name="confirmText">The key of the confirm button's text, or empty for the usual text.</param>
    public static void Ask<TOffer>(
        string title,
        string question,
        Func<TOffer> offer,
        Action agreed,
        string confirmText = ""
    )
    {
        var isUnchanged = RememberOffer(offer);
        API.CommonUI.ShowMsgBox(
            question,
            MessageBoxType.OK_CANCEL,
            _ =>
            {
                if (isUnchanged())
                    agreed();
            },
            confrContent: confirmText,
            titleContent: title,
            isValid: isUnchanged
        );
    }

    /// <summary>Returns a function that tells whether the offer is still the same as now.</summary>
    static Func<bool> RememberOffer<TOffer>(Func<TOffer> offer)
    {
        var initialOffer = offer();
        return () => EqualityComparer<TOffer>.Default.Equals(initialOffer, offer());
    }

    SingleRequest(SceneObject? offerPart, Func<bool> isUnchanged, string sound)
    {
        offerPart?.ListBelow(buttons, inactiveToo: true);
        foreach (var button in buttons)
            button.IsBusy = true;
        API.UpdateFrame.Add(this, _ =>
        {
            var hasChanged = !isUnchanged();
            if (hasChanged && sound.Length > 0)
                API.Sound.PlayUIAudio(sound);
            // Cancel a click that has already begun: after a quick answer, the second half of a double-click would
            // accept the next offer.
            if (hasChanged && offerPart is { Alive: true })
                Pointers.CancelTaps(offerPart);
            if (hasChanged || GameTime.Time >= endTime)
                End();
        });
        subscriptions.Receive(SysInfo.Tip, End);
    }

    void End()
    {
        foreach (var button in buttons)
            button.IsBusy = false;
        API.UpdateFrame.Remove(this);
        subscriptions.End();
    }
}
