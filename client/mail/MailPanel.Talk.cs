using Ordovan.GameLogic.Chat;

namespace Ordovan.GameLogic.UI;

/// <summary>The private talks: one with each player, kept on this device.</summary>
public sealed partial class MailPanel
{
    const int MaxInputCount = 60;

    [Child("chat")] SceneObject mTalk = null!;

    FriendChatData? mCurFriendChatData;

    void StartTalks() { }
    void DestroyTalks() { }
    public void ShowSecretList(List<FriendChatData> talks) { }
    void ShowChatInfo(FriendChatData talk) { }
    public void ClearCInputField(string sent) { }
}
