using CDialogNodeState = Ordovan.GameLogic.CDialogNode.CDialogNodeState;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with a conversation, one sentence at a time, and the possible answers. A sentence can open a window
/// beside this one, some of whose buttons then count as answers, too.
/// </summary>
[Layout("CDialogPanel")]
public sealed class CDialogPanel : FFBasePanel
{
    // The rows of the table CDialog that follow when the player asks to train heroes. Training needs a certain level of
    // the castle, and master training isn't available before a certain era.
    const int TrainingAnswer = 10002;
    const int MasterTrainingAnswer = 10003;

    /// <summary>The number that the table has in place of a row to end a conversation.</summary>
    const int EndOfConversation = 0;

    const int OpenDelayFrames = 1;
    const int AnswerDelayFrames = 4;
    const float TextMargin = 80;
    const float TextMarginWithReward = 550;

    // The list of answers has room for at least three and at most five of them. With more, it scrolls.
    const int MinAnswers = 3;
    const int MaxAnswers = 5;
    const int AnswerHeight = 76;

    /// <summary>The namespace of all windows. The table names them without it.</summary>
    const string PanelNamespace = "Ordovan.GameLogic.UI.";

    [Child("Mask")]
    CButton mMainMaskBtn = null!;

    [Child("Mask")]
    CImage mMainMaskImg = null!;

    [Child("BgParent")]
    SceneObject mPlace = null!;

    [Child("BgParent/Background")]
    CRawImage mBGImage = null!;

    [Child("FF/PersonArea/RawImage")]
    CRawImage mNPCRawImage = null!;

    [Child("FF/PersonArea/NPCName")]
    SceneObject mNPCPlate = null!;

    [Child("FF/PersonArea/NPCName/Content")]
    CText mNPCName = null!;

    [Child("FF/PersonArea/PlayerName")]
    SceneObject mPlayerPlate = null!;

    [Child("FF/PersonArea/PlayerName/Content")]
    CText mPlayerName = null!;

    [Child("FF/DialogArea/Content")]
    CText mDialogTxt = null!;

    [Child("FF/DialogArea/ChosenScroll")]
    LoopVerticalScrollRect mChosenScroll = null!;

    [Child("FF/DialogArea/Reward")]
    LoopHorizontalScrollRect mReward = null!;

    [Child("FF/DialogArea/More")]
    SceneObject mMore = null!;

    [Child("FF/Title")]
    CText mTitle = null!;

    [Child("FF/Close")]
    CButton mBtnClose = null!;

    readonly Queue<VarStore> mInsertVarStore = [];

    /// <summary>Windows that this panel has opened, and must close.</summary>
    readonly List<string> mSubPanelSvrNameList = [];

    CDialogTree? mDialogTree;
    DCDialogInfo? mDCDialogInfo;

    /// <summary>The vertical position of a speaker who stands on the ground.</summary>
    float groundHeight;

    CDialogDataFromOuter Conversation => mDialogTree!.mDialogDataFromOuter;

    public override void OnStart()
    {
        base.OnStart();
        groundHeight = mNPCRawImage.Box.AnchoredPosition.Y;
        mChosenScroll.SetCellClass<ChatChosenScrollCell>();
        mChosenScroll.On<ChatChosenScrollCellData>(ChatChosenScrollCell.ON_CLICK_ITEM, answer =>
            OnClickChosen(answer.Index)
        );
        mReward.SetCellClass<TaskAwardItem>();
        mMainMaskBtn.Clicked.Add(OnClickMask);
        mBtnClose.Clicked.Add(Close);
        Subscriptions.Listen<CDialogNode, CDialogNodeState>(EventDefine.DialogueNode_Change, (node, state) =>
        {
            if (node.mDialogTree == mDialogTree)
                RefreshDialog(node.mDialogInfo, state);
        });
        Subscriptions.Listen<string>(EventDefine.Dialogue_Text, ShowText);
        Subscriptions.Listen<string, IPanel>(EventDefine.Panel_Shown, (name, panel) =>
        {
            if (mDCDialogInfo is { OpenPanel.Length: > 0 } row && name == PanelNamespace + row.OpenPanel)
                ConnectWindow(panel, row);
        });
        // If the conversation has only led the player to a window, it ends when that window is closed.
        Subscriptions.Listen<string, int>(EventDefine.ServiceState_Change, (service, state) =>
        {
            if (
                mDCDialogInfo is { OpenPanel.Length: > 0, HasNextDialog: false } row
                && state == ServiceBaseManager.Destroied
                && service.Contains(row.OpenPanel)
            )
                API.NextFrame.Next(EndWithWindow);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore is null || !UpdateUI(varStore))
            Close();
    }

    public override void OnDestroy()
    {
        API.NextFrame.Remove(OpenSubPanel);
        foreach (var window in mSubPanelSvrNameList)
            API.UIService.Close(window);
        API.NextFrame.Remove(AnswerFromWindow);
        API.NextFrame.Remove(EndWithWindow);
        foreach (var window in mDCDialogInfo?.HidePanelList ?? [])
            API.UIService.Show(window);
        mDialogTree?.Destroy();
        mDialogTree = null;
        base.OnDestroy();
    }

    // ---------- conversations

    /// <summary>Starts a conversation. Returns false if the store doesn't contain one.</summary>
    public bool UpdateUI(VarStore store)
    {
        if (store.Get<CDialogDataFromOuter?>() is not { } conversation)
            return false;
        mDialogTree?.Destroy();
        mDialogTree = new(conversation);
        mTitle.text = conversation.mMainPanelTitleName;
        RefreshNextDialog(conversation.mDialogIndex);
        // If there is nothing to say to the player, close the window immediately.
        if (mDialogTree is { mCurrentNode: null, mtreeState: not CDialogNodeState.Wait })
            Close();
        return true;
    }

    /// <summary>Adds a conversation that begins when the current one has ended.</summary>
    public void InsertDialog(VarStore store) => mInsertVarStore.Enqueue(store);

    /// <summary>Continues with a row, or ends the conversation with <see cref="EndOfConversation"/>.</summary>
    void RefreshNextDialog(int next)
    {
        if (next == EndOfConversation)
            DoFinishDialogFun();
        else if (mDialogTree?.DoAction(next, out var node) is { } state && node is not null)
            RefreshDialog(node.mDialogInfo, state);
    }

    void DoFinishDialogFun()
    {
        Conversation.mOnDoFinishDialogCallback?.Invoke();
        if (mInsertVarStore.TryDequeue(out var nextConversation))
            UpdateUI(nextConversation);
        else
            Close();
    }

    /// <summary>Continues after a click anywhere, unless the player has to choose an answer.</summary>
    void OnClickMask()
    {
        switch (mDCDialogInfo)
        {
            case null:
                break;
            case { HasNextDialog: false }:
                DoFinishDialogFun();
                break;
            case { Options: [var onlyAnswer] }:
                RefreshNextDialog(onlyAnswer.ItemVaule);
                break;
            case { nodeType: NodeType.RandomNode, Options: { Count: > 1 } answers }:
                RefreshNextDialog(answers[GameLoop.Random.Next(answers.Count)].ItemVaule);
                break;
        }
    }

    /// <summary>
    /// Continues after the player has chosen an answer. If it leads to training that isn't open yet, shows what that
    /// requires.
    /// </summary>
    void OnClickChosen(int next)
    {
        if (next == TrainingAnswer && !TrainGeneralPanelService.IsOpen)
            TrainGeneralPanelService.ShowRequirement();
        else if (next == MasterTrainingAnswer && !STrainGeneralPanelService.IsOpen)
            STrainGeneralPanelService.ShowRequirement();
        else
            RefreshNextDialog(next);
    }

    // ---------- sentences

    void RefreshDialog(DCDialogInfo row, CDialogNodeState state)
    {
        var previousRow = mDCDialogInfo;
        mDCDialogInfo = row;
        // Forget the current press. Otherwise a double-click would also skip the next sentence.
        if (UIPrefab is { } panelObject)
            Pointers.CancelTaps(panelObject);
        mNPCPlate.SetActive(!row.IsPlayerSpeaking);
        mPlayerPlate.SetActive(row.IsPlayerSpeaking);
        mNPCName.text = API.Text.GetStringPlus(row.NPCName);
        mPlayerName.text = API.Role.Name;
        mPlace.SetActive(row.BG.Length > 0);
        mMainMaskImg.Color = mMainMaskImg.Color with { A = row.BG.Length > 0 ? 1 : 0 };
        if (previousRow?.BG != row.BG)
            ShowPicture(mBGImage, row.BG);
        mBGImage.Color = row.BGColor;
        if (previousRow?.NPCImg != row.NPCImg)
            ShowPicture(mNPCRawImage, row.NPCImg);
        PlaceSpeaker(mNPCRawImage.Box, row);
        ShowWindows(previousRow, row);
        ShowText(null);
        ShowAnswers(row, state);
        ShowReward(row.ShowsReward ? Conversation.mAwardID : "");
    }

    /// <summary>
    /// Places the picture of the speaker between the left and the right edge, up to half of its height above the
    /// ground, and turns it. The row contains the position and the rotation.
    /// </summary>
    void PlaceSpeaker(CanvasRect speaker, DCDialogInfo row)
    {
        const float inset = 10;
        var x = Math.Clamp(row.NPCPivot.X, 0, 1);
        speaker.AnchorMin = speaker.AnchorMin with { X = x };
        speaker.AnchorMax = speaker.AnchorMax with { X = x };
        // Set the pivot to the middle, because the rotation turns the speaker around it.
        speaker.Pivot = speaker.Pivot with { X = 0.5f };
        speaker.AnchoredPosition = new(
            (inset + speaker.Size.X / 2) * (1 - 2 * x),
            groundHeight + Math.Clamp(row.NPCPivot.Y, 0, 1) * speaker.Size.Y / 2
        );
        speaker.LocalAngles = row.NPCModelRotation;
    }

    /// <summary>
    /// Loads a picture. A name without a folder is taken from the folder of background pictures. The old picture is
    /// hidden while the new one is loading.
    /// </summary>
    internal static void ShowPicture(CRawImage picture, string file)
    {
        picture.Owner.SetActive(false);
        picture.Texture = null;
        if (file.Length > 0)
            API.UITools.SetRawImage(
                picture,
                file.Contains('/') ? "" : ResourceDefine.CDialoguePanel_Model_Path,
                file,
                callback: (_, _) => picture.Owner.SetActive(true)
            );
    }

    /// <summary>Shows the sentence of the current row.</summary>
    /// <param name="extraLine">A line from the window beside this one, or null. It becomes the second line.</param>
    void ShowText(string? extraLine)
    {
        var lines = (mDCDialogInfo?.Content ?? []).Select(API.Text.GetStringPlus).ToList();
        if (!string.IsNullOrEmpty(extraLine))
            lines.Insert(Math.Min(1, lines.Count), extraLine);
        mDialogTxt.text = string.Join('\n', lines);
        if (mDCDialogInfo is { } row)
            mDialogTxt.alignment = (TextAnchor)row.ContentAli;
    }

    void ShowAnswers(DCDialogInfo row, CDialogNodeState state)
    {
        var isChoice =
            row.nodeType is NodeType.ActiveSelectorNode or NodeType.TradeSelectorNode && row.Options.Count > 1;
        mChosenScroll.Owner.SetActive(isChoice);
        mMore.SetActive(!isChoice && row.OpenPanel.Length == 0);
        if (mChosenScroll.Transform is CanvasRect answers)
            answers.Size = answers.Size with
            {
                Y = Math.Clamp(row.Options.Count, MinAnswers, MaxAnswers) * AnswerHeight,
            };
        var cells = new List<ChatChosenScrollCellData>();
        if (isChoice)
            foreach (var option in row.Options)
                cells.Add(new(option.ItemName ?? "", option.ItemVaule, rectTransSize: default, state));
        mChosenScroll.Fill(cells);
    }

    void ShowReward(string award)
    {
        var cells = RewardItems.CellsOf(award);
        mReward.Owner.SetActive(cells.Count > 0);
        mReward.Fill(cells);
        mDialogTxt.Box.OffsetMax = mDialogTxt.Box.OffsetMax with
        {
            X = -(cells.Count > 0 ? TextMarginWithReward : TextMargin),
        };
    }

    // ---------- windows beside this one

    void ShowWindows(DCDialogInfo? previousRow, DCDialogInfo row)
    {
        if (
            previousRow is { OpenPanel: { Length: > 0 } previousWindow }
            && previousWindow != row.OpenPanel
            && mSubPanelSvrNameList.Remove(previousWindow)
        )
            API.UIService.Close(previousWindow);
        foreach (var window in row.HidePanelList)
            API.UIService.Hide(window);
        foreach (var window in (previousRow?.HidePanelList ?? []).Except(row.HidePanelList))
            API.UIService.Show(window);
        if (row.OpenPanel.Length == 0)
            return;
        if (row.OverrideParams.Count > 0)
            Conversation.mUIVarstore = API.UITools.ParseParams(row.OverrideParams);
        if (API.UIService.StateRunning(row.OpenPanel))
        {
            if (Helper.GUI.GetPanel(PanelNamespace + row.OpenPanel) is { } panel)
                ConnectWindow(panel, row);
            return;
        }
        mSubPanelSvrNameList.Add(row.OpenPanel);
        // Open the window in the next frame, because it must be above this one, which may still be loading.
        API.NextFrame.Add(OpenDelayFrames, OpenSubPanel);
    }

    /// <summary>Opens the window that the current sentence is about, if there is one.</summary>
    void OpenSubPanel(VarStore? _)
    {
        if (mDCDialogInfo is { OpenPanel: { Length: > 0 } window })
            API.UIService.Open(window, Conversation.mUIVarstore);
    }

    /// <summary>
    /// Connects a window with the conversation: the buttons that the row names count as answers, and the window gets
    /// the conversation's title and colour.
    /// </summary>
    void ConnectWindow(IPanel panel, DCDialogInfo row)
    {
        var answers = new Dictionary<string, Action>();
        foreach (var button in row.PanelBtnID)
            answers.Add(button.ItemName ?? "", () =>
                API.NextFrame.Add(AnswerDelayFrames, AnswerFromWindow, VarStores.Of(button.ItemVaule))
            );
        panel.RegisterButtonsClickFuns(answers);
        if (panel is not FFBasePanel framed)
            return;
        var title = Conversation.mSubPanelTitleName;
        panel.On(DispatchEventDefine.PANELEVENT_SHOW, () =>
        {
            if (title.Length > 0)
                framed.SetTitle(title);
            framed.SetBgColor(row.SubPanelBGColor);
        });
    }

    /// <summary>
    /// Ends the conversation after the window that it has opened was closed. If that window is open again, because the
    /// player has opened it from elsewhere, the conversation continues.
    /// </summary>
    void EndWithWindow(VarStore? _)
    {
        if (
            mDCDialogInfo is { OpenPanel: { Length: > 0 } window, HasNextDialog: false }
            && !API.UIService.StateRunning(window)
        )
            RefreshNextDialog(EndOfConversation);
    }

    void AnswerFromWindow(VarStore? answer)
    {
        if (answer is not null)
            RefreshNextDialog(answer.Get<int>());
    }
}
