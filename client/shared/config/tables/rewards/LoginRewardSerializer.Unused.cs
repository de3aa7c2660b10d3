namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class LoginRewardSerializer
{
    Dictionary<int, LoginRewardInfo>? byID;

    public LoginRewardInfo? GetLoginRewardByID(int loginRewardID) =>
        mArrays.Find(ref byID, loginRewardID, static row => row.ID);

    /// <summary>Appends the first row of each id to the list.</summary>
    public void GetLoginRewards(List<LoginRewardInfo> list) =>
        list.AddRange(mArrays.Index(static row => row.ID).Values);
}
