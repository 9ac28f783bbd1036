/*
 * Registers the services of chats with the project's container. Most are bound plainly, while
 * those marked Eager are made up front instead of when someone first asks for them.
 */
using Engine;

namespace Game;

/// <summary>The services of conversations.</summary>
public static class ChatBinder
{
    public static void Bind(Container project)
    {
        project.Bind<PrivateChatForwarder>();
        // Its constructor hooks the events that make a page stale, so it listens from the start.
        project.Bind<ConversationMessagesCache>().Eager();
        // It must hear of the very first block.
        project.Bind<ConversationsManager>().Eager();
        project.BindInterfacesAndSelf<MessageNotificationDisplayer>().Eager();
        project.Bind<ITranslator>().To<MainServerTranslatorCached>();
        project.BindInterfacesAndSelf<SetUserLanguageCodeToServer>().Eager();
        project.Bind<ChatDrafts>();
        project.Bind<IUploadDataHelper>().To<UploadDataHelper>();
        project.Bind<ChatMediaLoader>();
        project.Bind<Microphone>().ToNewObject();
        project.Bind<IMicrophoneAccessRequester>().To<MicrophoneAccessRequester>();
        project.Bind<IMicrophoneClipRecorder>().To<MicrophoneClipRecorder>();
        // Whoever asks for a decoder gets the AudioClipPlayer, which does that work as well.
        project.Bind<IAudioClipDecoder>().To<AudioClipPlayer>();
    }
}
