namespace Ordovan.GameLogic.UI;

// The editor for the alliance's notice.
public sealed partial class AlliancePanel
{
    /// <summary>
    /// The editor for the alliance's notice. It closes by itself once the server has accepted the text.
    /// </summary>
    public sealed class NoticeEditSubUI(SceneObject go) : ISubUI(go)
    {
        [Child("MaskClose")]
        CButton mBtnMaskClose = null!;

        [Child("btnClose")]
        CButton mBtnClose = null!;

        [Child("Title")]
        CText mTitle = null!;

        [Child("NoticeInput")]
        CInputField mNoticeInput = null!;

        [Child("BtnPublish")]
        CButton mBtnPublishAno = null!;

        /// <summary>The published text when the player began to edit.</summary>
        string publishedText = "";

        public bool HasUnsaved => Status == StatusEnum.Running && mNoticeInput.Text != publishedText;

        public override void OnStart()
        {
            base.OnStart();
            mNoticeInput.MaxWidth = ChatText.LongestNotice;
            foreach (var button in new CButton[] { mBtnMaskClose, mBtnClose })
                button.Clicked.Add(() => Unsaved.Leave(() => HasUnsaved, Close));
            mBtnPublishAno.Clicked.Add(() =>
            {
                mNoticeInput.Text = API.mFilterManager.FilterWords(mNoticeInput.Text, "*", autoAddNoFilterFlag: false);
                Raise(SEND_CSMSG_ALLIANCE, mNoticeInput.Text);
            });
        }

        public void Show(AllianceInfo? alliance)
        {
            Open(null);
            if (alliance is { } info)
                mNoticeInput.Text = info.Notice;
            publishedText = mNoticeInput.Text;
            // "{0} notice"
            mTitle.text = API.Text.GetUIString("UIAlliance002", AllianceTexts.OwnTitle);
            mNoticeInput.Focus(selectAll: false);
        }
    }
}
