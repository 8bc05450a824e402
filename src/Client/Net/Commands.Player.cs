using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Net;

/// <summary>Actions that concern the player, settings and friends, and cheats for developers.</summary>
public sealed partial class AppNetwork
{
    /// <summary>The first-run tutorial was finished.</summary>
    /// <param name="choice">What the player has chosen for the new zoo.</param>
    public void FinishTutorial(InitialZooTuningGameData choice) =>
        Send(new TutorialFinishRequestDto().setParameters(JsonUtils.SerializeJson(choice)));
    public void CollectLevelUp(int levelUp) => Send(new CollectLevelUpRewardRequestDto().setLevelUp(levelUp));
    public void CollectMilestoneReward(int rank) => Send(new CollectMilestoneRewardRequestDto().setMilestoneUp(rank));
    public void CompleteMilestoneTutorial() => Send(new CompleteMilestoneTutorialRequestDto());
    public void CompleteMainQuest(string questId) => Send(new CompleteMainQuestRequestDto().setId(questId));
    public void CompleteExtraQuest(int questId) => Send(new CompleteExtraQuestRequestDto().setId(questId));

    public void SetAvatar(string avatar) => Send(new SetAvatarIconRequestDto().setAvatar(avatar));
    public void SetZooName(string name) => Send(new SetZooNameRequestDto().setName(name));
    public void SetLanguage(string language) => Send(new SetLanguageRequestDto().setLanguage(language));
    public void SetMusicVolume(float volume) => Send(new SetMusicVolumeRequestDto().setVolume(volume));
    public void SetSoundVolume(float volume) => Send(new SetSoundVolumeRequestDto().setVolume(volume));

    public void RateGame() => Send(new RateGameRequestDto());

    /// <summary>The player has followed a hint.</summary>
    public void CompleteHint(string id) => Send(new CompleteHintRequestDto().setId(id));
    public void CollectDailyBonus() => Send(new CollectDailyBonusRequestDto());
    public void EnableNotification(string notificationType) =>
        Send(new EnableNotificationRequestDto().setNotificationType(notificationType));
    public void DisableNotification(string notificationType, long timestamp) =>
        Send(new DisableNotificationRequestDto().setNotificationType(notificationType).setTimestamp(timestamp));

    /// <summary>The player wants to be asked again later whether this kind of notification is allowed.</summary>
    public void NotifyLater(string notificationType, long timestamp) =>
        Send(new NotifyLaterRequestDto().setNotificationType(notificationType).setTimestamp(timestamp));

    /// <summary>The player has collected a present in the neighbor's zoo.</summary>
    public void NeighborEvent(int id) => Send(new NeighborEventRequestDto().setId(id));

    /// <summary>A cheat for developers, like the following three.</summary>
    public void GainExperience(int amount) => Send(new GainExperienceRequestDto().setAmount(amount));
    public void AddCurrencyAmount(int amount, int currencyId) =>
        Send(new AddCurrencyAmountRequestDto().setAmount(amount).setCurrencyId(currencyId));
    public void SetLevel(int amount, Action<SuccessDto> onFinished) => SendRequest(new SetLevelRequestDto().setAmount(amount), onFinished);
    public void SkipTime(long amount) => Send(new SkipTimeRequestDto().setAmount(amount));

    /// <summary>Confirms that actions of other players were handled.</summary>
    public void RpcExecuted(List<string> ids) => Send(new RpcExecuteRequestDto().setIds(ids));

    /// <summary>Finds the full ids of players.</summary>
    /// <param name="ids">The short codes without their first digit.</param>
    public void GetUserId(List<string> ids, Action<UserGetUserIdResponseDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new UserGetUserIdRequestDto().setShortIds(ids), onFinished, onError);
    public void AddFriend(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialAddFriendRequestDto().setUserId(playerId), onFinished, onError);
    public void ConfirmFriend(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialConfirmFriendshipRequestDto().setUserId(playerId), onFinished, onError);
    public void RemoveFriend(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialRemoveFriendshipRequestDto().setUserId(playerId), onFinished, onError);
    public void RejectFriend(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialRejectFriendshipRequestDto().setUserId(playerId), onFinished, onError);
    public void CancelFriendRequest(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialCancelRequestRequestDto().setUserId(playerId), onFinished, onError);
}
