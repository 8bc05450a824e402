using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Net;

/// <summary>
/// Reports to the server what the player did with profile, settings, progress and friends, and cheats of developers. In local play, nothing
/// is sent, and nobody is called back. Except for requests about friends, the rules have already carried out the action.
/// </summary>
public sealed partial class AppNetwork
{
    /// <summary>The first-run tutorial was finished.</summary>
    /// <param name="choice">The player's choices for the new zoo, such as its name.</param>
    public void FinishTutorial(InitialZooTuningGameData choice) =>
        Send(new TutorialFinishRequestDto().setParameters(JsonUtils.SerializeJson(choice)));

    /// <summary>The player has collected the reward for a level. Each level is reported by itself.</summary>
    /// <param name="levelUp">The level that was reached.</param>
    public void CollectLevelUp(int levelUp) => Send(new CollectLevelUpRewardRequestDto().setLevelUp(levelUp));

    /// <summary>The player has collected the reward for a milestone.</summary>
    /// <param name="rank">The number of the milestone that was reached.</param>
    public void CollectMilestoneReward(int rank) => Send(new CollectMilestoneRewardRequestDto().setMilestoneUp(rank));

    /// <summary>The player has seen how milestones work.</summary>
    public void CompleteMilestoneTutorial() => Send(new CompleteMilestoneTutorialRequestDto());

    /// <summary>The player has collected the rewards of a main quest, which ends it.</summary>
    public void CompleteMainQuest(string questId) => Send(new CompleteMainQuestRequestDto().setId(questId));

    /// <summary>The player has collected the rewards of an extra quest, which ends it.</summary>
    public void CompleteExtraQuest(int questId) => Send(new CompleteExtraQuestRequestDto().setId(questId));

    /// <summary>The player has chosen a picture for the profile.</summary>
    /// <param name="avatar">The picture's id in the game data.</param>
    public void SetAvatar(string avatar) => Send(new SetAvatarIconRequestDto().setAvatar(avatar));

    /// <summary>The player has given the zoo another name.</summary>
    public void SetZooName(string name) => Send(new SetZooNameRequestDto().setName(name));

    /// <summary>The player has chosen a language.</summary>
    /// <param name="language">Its English name, such as "German".</param>
    public void SetLanguage(string language) => Send(new SetLanguageRequestDto().setLanguage(language));

    /// <summary>The player has changed the volume of the music.</summary>
    /// <param name="volume">From 0 to 1.</param>
    public void SetMusicVolume(float volume) => Send(new SetMusicVolumeRequestDto().setVolume(volume));

    /// <summary>The player has changed the volume of the sounds.</summary>
    /// <param name="volume">From 0 to 1.</param>
    public void SetSoundVolume(float volume) => Send(new SetSoundVolumeRequestDto().setVolume(volume));

    /// <summary>The player has agreed to rate the game, and is not asked again.</summary>
    public void RateGame() => Send(new RateGameRequestDto());

    /// <summary>The player has followed a hint.</summary>
    /// <param name="id">The hint's id in the game data.</param>
    public void CompleteHint(string id) => Send(new CompleteHintRequestDto().setId(id));

    /// <summary>The player has collected the present of the day.</summary>
    public void CollectDailyBonus() => Send(new CollectDailyBonusRequestDto());

    /// <summary>The player has allowed a kind of notification.</summary>
    /// <param name="notificationType">A name from <see cref="NotificationEnum"/>.</param>
    public void EnableNotification(string notificationType) =>
        Send(new EnableNotificationRequestDto().setNotificationType(notificationType));

    /// <summary>The player has turned a kind of notification off.</summary>
    /// <param name="notificationType">A name from <see cref="NotificationEnum"/>.</param>
    /// <param name="timestamp">When that happened, in Unix milliseconds.</param>
    public void DisableNotification(string notificationType, long timestamp) =>
        Send(new DisableNotificationRequestDto().setNotificationType(notificationType).setTimestamp(timestamp));

    /// <summary>The player wants to be asked again later whether this kind of notification is allowed.</summary>
    /// <param name="notificationType">A name from <see cref="NotificationEnum"/>.</param>
    /// <param name="timestamp">When the player said so, in Unix milliseconds.</param>
    public void NotifyLater(string notificationType, long timestamp) =>
        Send(new NotifyLaterRequestDto().setNotificationType(notificationType).setTimestamp(timestamp));

    /// <summary>The player has collected a present in the neighbor's zoo.</summary>
    /// <param name="id">The id of the neighbor's event in the game data.</param>
    public void NeighborEvent(int id) => Send(new NeighborEventRequestDto().setId(id));

    /// <summary>A cheat for developers: the player has got this many experience points.</summary>
    public void GainExperience(int amount) => Send(new GainExperienceRequestDto().setAmount(amount));

    /// <summary>A cheat for developers: the player has got this much money of one currency.</summary>
    /// <param name="currencyId">A number of <see cref="CurrencyType"/>.</param>
    public void AddCurrencyAmount(int amount, int currencyId) =>
        Send(new AddCurrencyAmountRequestDto().setAmount(amount).setCurrencyId(currencyId));

    /// <summary>A cheat for developers: the player's level was raised.</summary>
    /// <param name="amount">The new level, not the difference.</param>
    /// <param name="onFinished">Called when the server has agreed. Never called in local play.</param>
    public void SetLevel(int amount, Action<SuccessDto> onFinished) => SendRequest(new SetLevelRequestDto().setAmount(amount), onFinished);

    /// <summary>A cheat for developers: the player's clock was moved ahead.</summary>
    /// <param name="amount">By how many milliseconds.</param>
    public void SkipTime(long amount) => Send(new SkipTimeRequestDto().setAmount(amount));

    /// <summary>Confirms that calls from other players were handled, so that the server does not send them again.</summary>
    /// <param name="ids">The ids of the calls, not of players.</param>
    public void RpcExecuted(List<string> ids) => Send(new RpcExecuteRequestDto().setIds(ids));

    /// <summary>Asks the server for the full ids of players. In local play there is no answer.</summary>
    /// <param name="ids">The players' short codes, each without its first digit.</param>
    public void GetUserId(List<string> ids, Action<UserGetUserIdResponseDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new UserGetUserIdRequestDto().setShortIds(ids), onFinished, onError);

    /// <summary>
    /// Asks the server to send a friend request to another player. The player's own lists do not change: use
    /// <see cref="FriendRequests.Send"/>, which does that, too.
    /// </summary>
    public void AddFriend(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialAddFriendRequestDto().setUserId(playerId), onFinished, onError);

    /// <summary>
    /// Asks the server to accept the friend request of another player. The player's own lists do not change: use
    /// <see cref="FriendRequests.Accept"/>, which does that, too.
    /// </summary>
    public void ConfirmFriend(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialConfirmFriendshipRequestDto().setUserId(playerId), onFinished, onError);

    /// <summary>
    /// Asks the server to end a friendship. The player's own lists do not change: use <see cref="FriendRequests.Remove"/>, which does that,
    /// too.
    /// </summary>
    public void RemoveFriend(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialRemoveFriendshipRequestDto().setUserId(playerId), onFinished, onError);

    /// <summary>
    /// Asks the server to reject the friend request of another player. The player's own lists do not change: use
    /// <see cref="FriendRequests.Remove"/>, which does that, too.
    /// </summary>
    public void RejectFriend(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialRejectFriendshipRequestDto().setUserId(playerId), onFinished, onError);

    /// <summary>
    /// Asks the server to withdraw the player's own friend request. The player's own lists do not change: use
    /// <see cref="FriendRequests.Remove"/>, which does that, too.
    /// </summary>
    public void CancelFriendRequest(string playerId, Action<SuccessDto> onFinished, Action<ConnectionError> onError) =>
        SendRequest(new SocialCancelRequestRequestDto().setUserId(playerId), onFinished, onError);
}
